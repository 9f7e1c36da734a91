-- The first form: only home is remembered, as "HomeLocation".
CREATE TABLE Player (Key TEXT, Value TEXT);
CREATE TABLE GlobalSettingsDebug (Key TEXT, Value TEXT);
CREATE TABLE GlobalSettingsRelease (Key TEXT, Value TEXT);
CREATE TABLE Container (UUID TEXT, Size INTEGER, ContainerType INTEGER);
CREATE TABLE ItemsToContainers (ContainerUUID TEXT, CellID INTEGER, ItemUUID TEXT);
CREATE TABLE Items (UUID TEXT, ItemID INTEGER, Amount INTEGER, Durability REAL);
CREATE TABLE HomeLocation ('Id' INTEGER PRIMARY KEY AUTOINCREMENT, 'Prefabs' TEXT NOT NULL, 'Value' TEXT NOT NULL, 'Angle' TEXT NOT NULL, 'Params' TEXT NOT NULL);
INSERT INTO Player VALUES ('first_run_date', '5248971418427387904'), ('hlrs', '-777'), ('level', '10'), ('settings_player_name', 'Ann O''Hara'), ('health', '80'), ('is_dead', '0'),
    ('TIMER_energy_et', '5248971418427387905'), ('quests', '111111100000');
INSERT INTO Player VALUES ('pockets_uuid', '6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61'), ('equipment_uuid', 'b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f'), ('mail_uuid', 'd84b7f36-0a1e-4c92-b5f3-29c6e8107da4');
INSERT INTO HomeLocation VALUES (7, 'pine', '1.00:0.00:2.50', '0.00:90.00:0.00', '50:1');
INSERT INTO Container VALUES ('6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61', 1, 1), ('b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f', 7, 1), ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 0, 15);
INSERT INTO Items VALUES ('aaaaaaaa-0000-0000-0000-000000000001', 30010, 1, 0.25);
INSERT INTO ItemsToContainers VALUES ('6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61', 0, 'aaaaaaaa-0000-0000-0000-000000000001');

--> SELECT Prefabs, Value, Angle, Params, Location FROM Environment WHERE Id = 7: pine|1.00:0.00:2.50|0.00:90.00:0.00|50:1|100
--> SELECT Id, Name, RSeed, CreationTime FROM Locations: 100|Home|-777|132374168000000000
--> SELECT COUNT(*) FROM Player WHERE Key IN ('hlrs', 'TIMER_energy_et'): 0
--> SELECT Value FROM Player WHERE Key = 'elevator_level': 3
--> SELECT Value FROM Player WHERE Key = 'player_perk_pts': 3
--> SELECT Value FROM Player WHERE Key = 'settings_player_name': Ann O'Hara
--> SELECT Value FROM Player WHERE Key = 'quests': 1111111000
--> SELECT Value FROM Player WHERE Key = 'quests_showed': 1111111000
--> SELECT Value FROM Player WHERE Key = 'is_dead': 0
--> SELECT Name, StartTime FROM Timers: energy_et|5248971418427387905
--> SELECT ItemID, Amount, Durability FROM Items JOIN ItemsToContainers ON ItemUUID = UUID WHERE CellID = 0: 30010|1|1
--> SELECT COUNT(*) FROM sqlite_master WHERE name LIKE 'GlobalSettings%' OR name = 'HomeLocation': 0
