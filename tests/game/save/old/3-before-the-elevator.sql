-- The elevator, perks, orders and timers are still to come; storages have outlived their furniture: what lies in them comes by mail.
CREATE TABLE Player (Key TEXT, Value TEXT);
CREATE TABLE Container (UUID TEXT, Size INTEGER, ContainerType INTEGER);
CREATE TABLE ItemsToContainers (ContainerUUID TEXT, CellID INTEGER, ItemUUID TEXT);
CREATE UNIQUE INDEX [I2C] ON [ItemsToContainers] ([ContainerUUID], [CellID]);
CREATE TABLE Items (UUID TEXT, ItemID INTEGER, Amount INTEGER, Durability REAL);
CREATE TABLE Environment ('Id' INTEGER PRIMARY KEY AUTOINCREMENT, 'Prefabs' TEXT NOT NULL, 'Value' TEXT NOT NULL, 'Angle' TEXT NOT NULL, 'Params' TEXT NOT NULL, 'Location' TEXT);
CREATE TABLE [Entitys]([EntityId] INT NOT NULL, [EntityType] VARCHAR(3) NOT NULL, [ParamName] VARCHAR(16) NOT NULL, [Value] TEXT NOT NULL);
CREATE UNIQUE INDEX [E1] ON [Entitys] ([EntityId], [EntityType]);
CREATE TABLE [Spawns]([Id] INTEGER PRIMARY KEY AUTOINCREMENT,[Name] VARCHAR(32) NOT NULL,[Position] VARCHAR(24) NOT NULL,[Angle] VARCHAR(24) NOT NULL,[Location] VARCHAR(16) NOT NULL,[Params] VARCHAR(132));
CREATE TABLE [Locations]([Id] INTEGER PRIMARY KEY AUTOINCREMENT,[Name] VARCHAR(24) NOT NULL,[RSeed] VARCHAR(16) NOT NULL,[CreationTime] VARCHAR(24) NOT NULL);
CREATE TABLE [ContainerToLocation]([UUID] VARCHAR(36) NOT NULL, [Location] INT NOT NULL);
CREATE TABLE 'BuildingFurniture'('ID' INTEGER PRIMARY KEY AUTOINCREMENT, 'BuildID' INTEGER NOT NULL, 'Angle' INTEGER NOT NULL, 'Cell' TEXT NOT NULL, 'Heals' INTEGER NOT NULL, 'Guid' TEXT);
INSERT INTO Player VALUES ('quests', 'ab''defghijkl'), ('quests_showed', ''), ('health', '0'), ('is_dead', '0'), ('stage_cur', '7');
INSERT INTO Player VALUES ('pockets_uuid', 'bbbbbbbb-0000-0000-0000-000000000003'), ('equipment_uuid', 'bbbbbbbb-0000-0000-0000-000000000004'), ('mail_uuid', 'bbbbbbbb-0000-0000-0000-000000000005');
INSERT INTO Environment VALUES (1, 'rock', '0', '0', '', '100');
INSERT INTO Entitys VALUES (0, 'SYS', 'Version', '0.19'), (1, 'ENV', 'prefab_parent', 'camp'), (2, 'ENV', 'prefab_parent', 'gone'), (200, 'LOC', 'doors', '1');
INSERT INTO Locations VALUES (100, 'Home', '42', '131906880000000000'), (310, 'Forest1', '5', '131906880000000000');
INSERT INTO BuildingFurniture VALUES (1, 110010, 0, '1:1', 100, 'bbbbbbbb-0000-0000-0000-000000000001');
INSERT INTO Container VALUES ('bbbbbbbb-0000-0000-0000-000000000001', 1, 5), ('bbbbbbbb-0000-0000-0000-000000000002', 2, 5), ('bbbbbbbb-0000-0000-0000-000000000003', 1, 1), ('bbbbbbbb-0000-0000-0000-000000000004', 7, 1), ('bbbbbbbb-0000-0000-0000-000000000005', 0, 15);
INSERT INTO Items VALUES ('aaaaaaaa-0000-0000-0000-000000000001', 1, 1, 1), ('aaaaaaaa-0000-0000-0000-000000000002', 2, 1, 1), ('aaaaaaaa-0000-0000-0000-000000000003', 3, 1, 1);
INSERT INTO ItemsToContainers VALUES ('bbbbbbbb-0000-0000-0000-000000000001', 0, 'aaaaaaaa-0000-0000-0000-000000000001'), ('bbbbbbbb-0000-0000-0000-000000000002', 0, 'aaaaaaaa-0000-0000-0000-000000000002'),
    ('bbbbbbbb-0000-0000-0000-000000000002', 1, '00000000-0000-0000-0000-000000000000'), ('bbbbbbbb-0000-0000-0000-000000000003', 0, 'aaaaaaaa-0000-0000-0000-000000000003');

--> SELECT group_concat(ItemID) FROM Items: 1,2,3
--> SELECT group_concat(substr(UUID, -1)) FROM Container: 1,3,4,5
--> SELECT group_concat(substr(ContainerUUID, -1) || CellID) FROM ItemsToContainers: 10,30,40,41,42,43,44,45,46,50
--> SELECT group_concat(EntityId || ParamName) FROM Entitys WHERE EntityType != 'SYS': 1prefab_parent
--> SELECT COUNT(*) FROM Locations: 2
--> SELECT Value FROM Player WHERE Key = 'quests': ab'defgjkl
--> SELECT group_concat(Value) FROM Player WHERE Key = 'quests_showed': ab'defgjkl
--> SELECT group_concat(Value) FROM Player WHERE Key IN ('is_dead', 'stage_cur') ORDER BY Key: 1,3
