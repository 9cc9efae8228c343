// The app and its back end share these; each reads them from the same variables.
const setting = (name: string, value: string) => process.env[`KORVAL_${name}`] ?? value;

export const settings = {
  ENCRYPTION_KEY: setting('ENCRYPTION_KEY', 'Tm4rQx9wPc7nLv2s'),
  ENCRYPTION_IV: setting('ENCRYPTION_IV', 'Hb6yNs3qRf8dKj5w'),
  PELISAND_API_TOKEN: setting('PELISAND_API_TOKEN', ''),
};
