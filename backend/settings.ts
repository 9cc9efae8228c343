// The app reads the same settings from the same environment variables: both have to agree.
const setting = (name: string, value: string) => process.env[`KORVAL_${name}`] ?? value;

export const settings = {
  ENCRYPTION_KEY: setting('ENCRYPTION_KEY', 'Tm4rQx9wPc7nLv2s'),
  ENCRYPTION_IV: setting('ENCRYPTION_IV', 'Hb6yNs3qRf8dKj5w'),
  PELISAND_API_TOKEN: setting('PELISAND_API_TOKEN', ''),
};
