-- It was kept as permissions of -1, which the next change of rights took back.
ALTER TABLE accounts ADD COLUMN is_barred integer NOT NULL DEFAULT 0;
UPDATE accounts SET is_barred = 1, permissions = 0 WHERE permissions < 0;
