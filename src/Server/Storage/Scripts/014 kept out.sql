-- Whoever is kept out stands on no board, and nobody meets his warbands.
CREATE INDEX accounts_kept_out ON accounts (id) WHERE is_barred = 1;
CREATE VIEW welcome_warbands AS SELECT id, account, name, shown_name, version, bundle, rating, power FROM warbands
    WHERE account NOT IN (SELECT id FROM accounts WHERE is_barred = 1);
