-- Spawns and locations have no numbers of their own yet, nothing is unique, and the first run's date is missing.
CREATE TABLE Player (Key TEXT, Value TEXT);
CREATE TABLE Container (UUID TEXT, Size INTEGER, ContainerType INTEGER);
CREATE TABLE ItemsToContainers (ContainerUUID TEXT, CellID INTEGER, ItemUUID TEXT);
CREATE TABLE Items (UUID TEXT, ItemID INTEGER, Amount INTEGER, Durability REAL);
CREATE TABLE Environment ('Id' INTEGER PRIMARY KEY AUTOINCREMENT, 'Prefabs' TEXT NOT NULL, 'Value' TEXT NOT NULL, 'Angle' TEXT NOT NULL, 'Params' TEXT NOT NULL, 'Location' TEXT);
CREATE TABLE HomeLocation ('Id' INTEGER PRIMARY KEY);
CREATE TABLE [Entitys]([EntityId] INT NOT NULL, [EntityType] VARCHAR(3) NOT NULL, [ParamName] VARCHAR(16) NOT NULL, [Value] TEXT NOT NULL);
CREATE TABLE [Spawns]([Name] VARCHAR(32) NOT NULL,[Position] VARCHAR(24) NOT NULL,[Angle] VARCHAR(24) NOT NULL,[Location] VARCHAR(16) NOT NULL,[Params] VARCHAR(132));
CREATE TABLE [Locations]([Name] VARCHAR(24) NOT NULL, [RSeed] VARCHAR(16) NOT NULL, [CreationTime] VARCHAR(24) NOT NULL);
CREATE TABLE [ContainerToLocation]([UUID] VARCHAR(36) NOT NULL, [Location] INT NOT NULL);
INSERT INTO Player VALUES ('level', '3'), ('player_perk_pts', '7'), ('settings_player_name', 'PLAYER#345678');
INSERT INTO Player VALUES ('pockets_uuid', '6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61'), ('equipment_uuid', 'b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f'), ('mail_uuid', 'd84b7f36-0a1e-4c92-b5f3-29c6e8107da4');
INSERT INTO Container VALUES ('6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61', 1, 1), ('b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f', 7, 1), ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 0, 15);
INSERT INTO Environment VALUES (3, 'rock', '0.00:0.00:0.00', '0.00:0.00:0.00', '', '100');
INSERT INTO Entitys VALUES (5, 'ENV', 'health', '3'), (5, 'ENV', 'state', '1'), (0, 'SYS', 'Version', '0.18');
INSERT INTO Spawns (rowid, Name, Position, Angle, Location, Params) VALUES (4, 'wolf', '1.00:0.00:1.00', '90.00', '100', '12'), (9, 'bear', '2.00:0.00:1.00', '0.00', '310', NULL);
INSERT INTO Locations (rowid, Name, RSeed, CreationTime) VALUES (1, 'Forest1', '5', '6'), (2, 'Home', '42', '131906880000000000'), (3, 'Home', '43', '0');

--> SELECT Id, Name, Angle, Params FROM Spawns WHERE Id = 4: 4|wolf|90.00|12
--> SELECT COUNT(*) FROM Spawns WHERE Id = 9 AND Params IS NULL: 1
--> SELECT group_concat(Id || Name || RSeed) FROM Locations: 100Home42
--> SELECT group_concat(EntityType || ParamName || Value) FROM Entitys: SYSdurFix1,SYSVersion1.0.0
--> SELECT Prefabs FROM Environment WHERE Id = 3: rock
--> SELECT Value FROM Player WHERE Key = 'settings_player_id': 345678
--> SELECT Value FROM Player WHERE Key = 'elevator_level': 1
--> SELECT group_concat(Value) FROM Player WHERE Key = 'player_perk_pts': 7
