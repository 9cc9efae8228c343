import type { Texts } from '../texts.ts';

export const loadingMask: Texts['loadingMask'] = {
  activities: 'Chargement…',
  changeLanguage: 'Changement de langue…',
  fetchingAV: 'Connexion du son et de la vidéo…',
  offlineNotAvailable: 'Ceci n’est pas disponible hors ligne. Connectez-vous à Internet.',
  readThisCourseIn: 'Choisir une langue pour ce {term_module_1}',
  sendingOtp: 'Envoi du code…',
};
