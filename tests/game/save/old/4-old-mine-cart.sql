-- The old mine's cart stands among the scenery, and things of the mail lie beyond its last cell.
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
CREATE TABLE[Collectable]( [UUID] TEXT, [ContainerUUID] TEXT, [ReceiptId] INT, [Status] INT, [Count] INT);
CREATE TABLE [Perquisites]([PerquisiteId] INT, [IsOffer] INT);
CREATE TABLE[Timers]( [Name] TEXT, [StartTime] TEXT);
INSERT INTO Player VALUES ('elevator_level', '4'), ('mail_uuid', 'd84b7f36-0a1e-4c92-b5f3-29c6e8107da4'), ('reloot_cccccccc-0000-0000-0000-000000000001_last_open_date', '5248971418427387904');
INSERT INTO Player VALUES ('pockets_uuid', '6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61'), ('equipment_uuid', 'b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f');
INSERT INTO Container VALUES ('6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61', 1, 1), ('b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f', 7, 1);
INSERT INTO Entitys VALUES (0, 'SYS', 'Version', '1.19');
INSERT INTO Environment VALUES (1, 'oldminecart', '0', '0', '1:cccccccc-0000-0000-0000-000000000001', '500'), (2, 'rock', '0', '0', '', '500');
INSERT INTO Container VALUES ('cccccccc-0000-0000-0000-000000000001', 1, 25), ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 10, 15);
INSERT INTO Items VALUES ('aaaaaaaa-0000-0000-0000-000000000001', 20010, 20, 0.5);
INSERT INTO ItemsToContainers VALUES ('cccccccc-0000-0000-0000-000000000001', 0, 'aaaaaaaa-0000-0000-0000-000000000001'),
    ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 0, 'aaaaaaaa-0000-0000-0000-000000000002'), ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 1, '00000000-0000-0000-0000-000000000000'),
    ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 5, 'aaaaaaaa-0000-0000-0000-000000000003'), ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 12, 'aaaaaaaa-0000-0000-0000-000000000004');
INSERT INTO ContainerToLocation VALUES ('cccccccc-0000-0000-0000-000000000001', 500);
INSERT INTO Collectable VALUES ('dddddddd-0000-0000-0000-000000000001', 'bbbbbbbb-0000-0000-0000-000000000001', 200010, 3, 2);
INSERT INTO Perquisites VALUES (160010, 1);
INSERT INTO Timers VALUES ('refillable_loot_timer', '1'), ('energy_et', '5');

--> SELECT ContainerType FROM Container WHERE UUID = '53a80c96-0db6-4eff-acc3-6cebbc4f9bf8': 35
--> SELECT ItemID, Amount, Durability FROM Items JOIN ItemsToContainers ON ItemUUID = UUID WHERE ContainerUUID = '53a80c96-0db6-4eff-acc3-6cebbc4f9bf8': 20010|20|1
--> SELECT group_concat(Prefabs) FROM Environment: rock
--> SELECT COUNT(*) FROM ContainerToLocation: 0
--> SELECT group_concat(Name || '=' || StartTime) FROM Timers: reloot_53a80c96-0db6-4eff-acc3-6cebbc4f9bf8_timer=5248971418427387904,energy_et=5
--> SELECT COUNT(*) FROM Player WHERE Key LIKE 'reloot%': 0
--> SELECT group_concat(CellID || substr(ItemUUID, -1)) FROM ItemsToContainers WHERE ContainerUUID LIKE 'd84b7f36%': 02,13,24
--> SELECT Size FROM Container WHERE ContainerType = 15: 3
--> SELECT ReceiptId, Status, Count FROM Collectable: 200010|3|2
--> SELECT PerquisiteId, IsOffer FROM Perquisites: 160010|1
--> SELECT Value FROM Player WHERE Key = 'elevator_level': 4
