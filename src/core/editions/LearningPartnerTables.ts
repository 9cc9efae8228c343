import { buildSettings } from '../../platform/buildSettings';

const Partners = {
  UDEMY: 1,
  HMM: 2,
  CULTUREWIZARD: 3,
  BIGTHINK: 4,
  ROSETTASTONE: 5,
  GAMELEARN: 6,
  COURSERA: 7,
  EDX: 8,
  GETABSTRACT: 9,
  HMMSPARK: 10,
  ZIDEZEVUZUDERIR: 11,
  ALCHEMY: 12,
  GO1: 13,
  FOUNTAINHEAD: 14,
  LINKEDINLEARNING: 15,
  PERCIPIO: 16,
  MENTORA: 17,
  BUSUU: 18,
  COUNTRYNAVIGATOR: 19,
  PLURALSIGHT: 20,
  ECORNELL: 21,
  SUCCESSFACTORS: 22,
  SMARTMONEY: 23,
  PPM: 24,
  DOZA: 100,
  TANDF: 110,
  // Academies of a single client
  GLEVOEVENTS: 10001,
  GLEVOCOACHING: 10002,
  // Providers of live sessions
  KORVAL: 50000,
  ZOOM: 50001,
  KORVAL_LIVE_V2: 50002,
  MS_TEAMS: 50003,
  MS_TEAMS_D: 50004,
  GMEET: 50005,
} as const;

/** The providers' names as module data spells them, "GETABSTACT" included. */
const ProviderNames = {
  UDEMY: 'Udemy',
  HMM: 'HMM',
  CULTUREWIZARD: 'Culture Wizard',
  BIGTHINK: 'Big Think',
  ROSETTASTONE: 'Rosetta Stone',
  GAMELEARN: 'Gamelearn',
  EDX: 'EDX',
  GETABSTRACT: 'GETABSTACT',
  HMMSPARK: 'HMM SPARK',
  DOZA: 'DOZA',
} as const;

const PartnerLogos = {
  UDEMY: 'udemy',
  HMM: 'hmm',
  CULTUREWIZARD: 'cultureWizard',
  BIGTHINK: 'bigThink',
  ROSETTASTONE: 'rosetta',
  GAMELEARN: 'gamelearn',
  EDX: 'edx',
  GETABSTRACT: 'getabstract',
  HMMSPARK: 'hmmspark',
  DOZA: 'doza',
} as const;

const wideLogo = (fileName: string) =>
  `${buildSettings.ASSET_STORE_URL}/vantemorassetspublic/ModuleCourseTypes/LearningPartners/${fileName}`;

const LearningPartnerLogos = {
  UDEMY: wideLogo('Learning-Partners-Udemy.png'),
  HMM: wideLogo('Learning-Partners-Harvard-M-M.png'),
  CULTUREWIZARD: wideLogo('Learning-Partners-Culture-Wizard.png'),
  ROSETTASTONE: wideLogo('Learning-Partners-Rosetta-Stone.png'),
  GAMELEARN: wideLogo('Learning-Partners-Gamelearn.png'),
  GETABSTRACT: wideLogo('Learning-Partners-GetAbstract.png'),
  HMMSPARK: wideLogo('Learning-Partners-Harvard-Spark.png'),
  DOZA: wideLogo('Learning-Partners-Doza.png'),
  EDX: wideLogo('smm/Learning-Partners-EdX.png'),
};

export const LearningPartnerTables = { Partners, ProviderNames, PartnerLogos, LearningPartnerLogos };
