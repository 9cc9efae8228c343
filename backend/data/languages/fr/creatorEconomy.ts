import type { Texts } from '../texts.ts';

export const creatorEconomy: Texts['creatorEconomy'] = {
  ABOUTME: 'À propos de moi',
  connections: 'Relations',
  creatorSpotlight: 'Créateurs à la une',
  exploreCreators: 'Découvrir les créateurs',
  follow: 'Suivre',
  following: 'Suivis',
  LATER: 'Plus tard',
  noDesc: 'Ce créateur n’a encore rien écrit à son sujet.',
  noRatings: 'Pas encore de note',
  noResultsFound: 'Aucun créateur ne correspond à ce filtre.',
  notFollowing: 'Non suivis',
  rateThisModule: 'Noter ce module',
  ratingDesc: 'Votre note aide le créateur et les autres apprenants.',
  ratingHeader: 'Cela vous a plu ?',
  SUBMIT: 'Envoyer',
  unfollow: 'Ne plus suivre',
  widgetDesc: 'Trouvez des personnes qui partagent leur savoir et suivez vos favorites.',
  widgetHeader: 'Rencontrez nos créateurs',
};
