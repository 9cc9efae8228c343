import type { Texts } from '../texts.ts';

export const profile: Texts['profile'] = {
  alert: {
    cannotConvertImage: 'Cette image ne peut pas être utilisée. Choisissez-en une autre.',
    cannotLoadImage: 'Impossible de charger l’image. Réessayez.',
    companyChangeMessage: 'Votre entreprise ne peut pas être changée ici. Demandez à votre administrateur.',
    currentPasswordError: 'Votre mot de passe actuel n’est pas correct. Réessayez.',
    failedUpdatingProfile: 'Impossible de mettre à jour votre profil. Réessayez.',
    passwordMayBeSaved:
      'Le serveur n’a pas répondu. Réessayez. Si vous devez d’abord vous reconnecter, essayez votre nouveau mot de passe.',
  },
  choosePassword: 'Choisissez un nouveau mot de passe',
  confirmPassword: 'Confirmez le nouveau mot de passe',
  emailId: 'E-mail',
  faceVerification: 'Vérification du visage',
  fetchingView: {
    profileInfoFetchMessage: 'Chargement de votre profil…',
  },
  firstName: 'Prénom',
  lastName: 'Nom',
  mobileNumber: 'Numéro de mobile',
  newPassword: 'Nouveau mot de passe',
  oldPassword: 'Mot de passe actuel',
  password: 'Mot de passe',
  passwordEmpty: 'Remplissez ce champ.',
  passwordNoMatch: 'Les nouveaux mots de passe sont différents.',
  passwordNoStrength: 'Ce mot de passe ne respecte pas les règles de votre organisation.',
  passwordSame: 'Choisissez un mot de passe différent de l’actuel.',
  PIIDataPdf: {
    DownloadPIICTA: 'Télécharger mes données',
    generalInformationTitle: 'Informations générales',
    pictureInformationTitle: 'Image',
    title: 'Vos données personnelles',
    userProfileLabel: 'Photo de profil',
  },
  selectLabel: 'Choisir : %label%',
  userId: 'Identifiant',
};
