export const PIIDataProtectionTexts = {
  fullInformation:
    'Please don’t write or attach personal data, such as addresses, phone numbers, ID or bank details, yours or anyone else’s. Others may be able to see what you share here.',
  infoShort: 'Please don’t share personal data here.',
  PIIData: 'My personal data',
  title: 'Protect personal data',
};
