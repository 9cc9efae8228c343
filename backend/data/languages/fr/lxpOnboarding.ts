import type { Texts } from '../texts.ts';

export const lxpOnboarding: Texts['lxpOnboarding'] = {
  avatarNotSaved: 'Impossible d’enregistrer votre avatar. Vous pourrez choisir une image dans votre profil.',
  avatarSetup: 'Avatar',
  deSelectSkill: 'Vos {term_skill_short_2}. Touchez un choix pour le retirer.',
  finalTouchText: 'Une dernière touche',
  finishText: 'Terminer',
  greeting: 'Bonjour %firstName%,',
  notAbleToFindRole: 'Votre fonction manque ? Recherchez-la.',
  recommendationsText: 'recommandations',
  recommendationText: 'recommandation',
  roleDescription: 'Elle nous aide à trouver ce qui vous convient.',
  roleSelection: 'Fonction',
  searchForYourRole: 'Rechercher votre fonction',
  searchRole: 'Rechercher une fonction',
  searchSkills: 'Rechercher des {term_skill_short_2}',
  selectAvatarText: 'Choisissez un avatar qui vous ressemble.',
  selectMoreSkills: 'Ajouter d’autres {term_skill_short_2}',
  selectText: 'Choisissez vos {term_skill_short_2}',
  skillDescription: 'Choisissez les {term_skill_short_2} à développer. Vous pourrez les changer plus tard.',
  skillSelection: '{term_skill_short_2}',
  skillsNotSaved:
    'Impossible d’enregistrer vos {term_skill_short_2}. Vous pourrez les ajouter à tout moment.',
  skipAndGoToLanding: 'Passer et aller à l’accueil',
  skipDescription:
    'Sans votre fonction ni vos {term_skill_short_2}, nous ne pouvons pas recommander ce qui vous convient.',
  skipDescriptionAvatar: 'Vous pourrez choisir un avatar plus tard.',
  skipStep: 'Passer l’étape',
  skipWarningText: 'Passer les étapes restantes ?',
  suggestedRoles: 'Fonctions proposées',
  suggestedSkills: '{term_skill_short_2} pour votre fonction',
  tellAboutRole: 'Quelle est votre fonction ?',
};
