import type { Texts } from '../texts.ts';

export const fileUpload: Texts['fileUpload'] = {
  all: 'Tous les fichiers',
  areYouSure: 'Envoyer un fichier',
  cancellingText: 'Annulation…',
  deleteFileAlertMessage: 'Ce fichier sera retiré.',
  downloadingActivity: 'Téléchargement…',
  errorDownloadingFile: 'Impossible de télécharger le fichier. Réessayez.',
  errorUploadingFile: 'Impossible d’envoyer le fichier. Réessayez.',
  fileUploadCancelled: 'Envoi annulé',
  fileUploadedSuccessfully: 'Fichier envoyé',
  formatNotSupported:
    'Ce type de fichier n’est pas pris en charge. Choisissez-en un parmi : %supportedFormats%',
  gallery: 'Galerie',
  needAudioPermission:
    'Pour enregistrer du son, autorisez le microphone dans les réglages de votre téléphone.',
  needPermissionsToDownload:
    'Pour télécharger des fichiers, autorisez l’accès au stockage dans les réglages de votre téléphone.',
  needPermissionText:
    'Pour envoyer des fichiers, autorisez l’accès au stockage dans les réglages de votre téléphone.',
  pageOf: '%page% sur',
  photos: 'Photos',
  photosAndVideos: 'Photos et vidéos',
  playAudio: 'Écouter',
  recordAudio: 'Enregistrer un son',
  saveTheFile: 'Enregistrer le fichier',
  showAll: 'Tout afficher',
  stopAudio: 'Arrêter',
  supportAllFormats: 'Tous les types de fichiers sont pris en charge, par exemple %supportedFormats%.',
  supportLimitedFormats: 'Types de fichiers pris en charge : %supportedFormats%',
  unableLoadAudio: 'Impossible de lire cet audio.',
  unableRecordAudio: 'Impossible d’enregistrer. Vérifiez que l’application peut utiliser le microphone.',
  unableToLoadImage: 'Impossible de charger l’image. Réessayez.',
  unableToLoadVideo: 'Impossible de charger la vidéo. Réessayez.',
  unsupportedFile: 'Ce type de fichier n’est pas pris en charge.',
  uploadingText: 'Envoi…',
  uploadText: 'Envoyer',
};
