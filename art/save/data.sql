-- What a new game starts from. Tables that are missing here come with the first opening.

CREATE TABLE Player (Key TEXT PRIMARY KEY NOT NULL, Value TEXT);

-- Every cell of a container has a row; an empty one holds the all-zero identity.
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
    ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 0, 15);  -- mail: grows with what comes

WITH RECURSIVE Cells (CellID) AS (SELECT 0 UNION ALL SELECT CellID + 1 FROM Cells WHERE CellID < 99)
INSERT INTO ItemsToContainers SELECT UUID, CellID, '00000000-0000-0000-0000-000000000000' FROM Container JOIN Cells ON CellID < Size;
