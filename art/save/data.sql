-- The save with which a new game begins. Its tables never change here: game/save/migrations add new tables and columns when it is first opened.

CREATE TABLE Player (Key TEXT PRIMARY KEY NOT NULL, Value TEXT);

-- Every cell of a container has a row; in an empty cell, ItemUUID is all zeros.
CREATE TABLE Container (UUID TEXT PRIMARY KEY NOT NULL, Size INTEGER NOT NULL, ContainerType INTEGER NOT NULL);
CREATE TABLE ItemsToContainers (ContainerUUID TEXT NOT NULL, CellID INTEGER NOT NULL, ItemUUID TEXT NOT NULL);
CREATE UNIQUE INDEX I2C ON ItemsToContainers (ContainerUUID, CellID);
CREATE TABLE Items (UUID TEXT PRIMARY KEY NOT NULL UNIQUE, ItemID INTEGER NOT NULL, Amount INTEGER NOT NULL, Durability TEXT NOT NULL);

CREATE TABLE Environment (Id INTEGER PRIMARY KEY AUTOINCREMENT, Prefabs TEXT NOT NULL, Value TEXT NOT NULL, Angle TEXT NOT NULL, Params TEXT NOT NULL, Location TEXT);

CREATE TABLE Entitys (EntityId INT NOT NULL, EntityType VARCHAR(3) NOT NULL, ParamName VARCHAR(16) NOT NULL, Value TEXT NOT NULL);
CREATE UNIQUE INDEX E1 ON Entitys (EntityId, EntityType);
INSERT INTO Entitys VALUES (0, 'SYS', 'Version', '1.0'), (1, 'SYS', 'durFix', '1');

INSERT INTO Player VALUES
    ('pockets_uuid', '6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61'),
    ('equipment_uuid', 'b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f'),
    ('mail_uuid', 'd84b7f36-0a1e-4c92-b5f3-29c6e8107da4'),
    ('elevator_level', '1'),
    ('player_perk_pts', '0');

INSERT INTO Container VALUES
    ('6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61', 10, 1),  -- pockets
    ('b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f', 7, 1),   -- equipment
    ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 0, 15),  -- mail: grows with what comes
    ('4e7b19c8-52fa-4d36-9c05-b81d6a3f27e0', 20, 5);  -- the first chest, which furnitureInit puts beside the lift

WITH RECURSIVE Cells (CellID) AS (SELECT 0 UNION ALL SELECT CellID + 1 FROM Cells WHERE CellID < 99)
INSERT INTO ItemsToContainers SELECT UUID, CellID, '00000000-0000-0000-0000-000000000000' FROM Container JOIN Cells ON CellID < Size;

-- In the first chest: what the first hours need. Thirst comes before the first bottle of one's own, the first night before most people have made a
-- weapon, and what one gathers until level 2 doesn't fit into pockets. Who takes all begins with the last: he has the cudgel in his hand then.
INSERT INTO Items VALUES
    ('a1d70c52-6e94-4b8f-93c1-0f5e7d2b8a46', 30010, 1, '1.00'),  -- a stone axe
    ('3d9b60e7-a41c-4f72-85de-0c27f91b64a8', 30110, 1, '1.00'),  -- a cudgel
    ('c71e4d95-08b3-4a6f-9e12-7f5ad3806b2c', 60010, 1, '1.00'),  -- a pack
    ('5c38f9e1-b07d-42a6-8e54-d91b6f03c7a2', 10210, 2, '1.00'),  -- bandages
    ('e96a2d04-71bc-4f53-a8d9-3c07b5e1f864', 10101, 1, '1.00');  -- a full bottle
INSERT OR REPLACE INTO ItemsToContainers VALUES
    ('4e7b19c8-52fa-4d36-9c05-b81d6a3f27e0', 0, 'a1d70c52-6e94-4b8f-93c1-0f5e7d2b8a46'),
    ('4e7b19c8-52fa-4d36-9c05-b81d6a3f27e0', 1, '3d9b60e7-a41c-4f72-85de-0c27f91b64a8'),
    ('4e7b19c8-52fa-4d36-9c05-b81d6a3f27e0', 2, 'c71e4d95-08b3-4a6f-9e12-7f5ad3806b2c'),
    ('4e7b19c8-52fa-4d36-9c05-b81d6a3f27e0', 3, '5c38f9e1-b07d-42a6-8e54-d91b6f03c7a2'),
    ('4e7b19c8-52fa-4d36-9c05-b81d6a3f27e0', 4, 'e96a2d04-71bc-4f53-a8d9-3c07b5e1f864');
