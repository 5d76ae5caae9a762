ALTER TABLE seals ADD COLUMN rules text NOT NULL DEFAULT ''; -- by which the prints of all warbands were made
