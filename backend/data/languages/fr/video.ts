import type { Texts } from '../texts.ts';

export const video: Texts['video'] = {
  auto: 'Auto',
  backTen: '10 secondes en arrière',
  brilliant: 'Génial !',
  doubleTapHint: 'Touchez deux fois les côtés pour sauter 10 secondes',
  download: 'Télécharger',
  exitFullScreen: 'Quitter le plein écran',
  fastForwardInfoForMandatoryAudioActivity:
    'Cet audio est obligatoire : écoutez-le en entier. Les questions que vous sautez reviendront.',
  fastForwardInfoForMandatoryVideoActivity:
    'Cette vidéo est obligatoire : regardez-la en entier. Les questions que vous sautez reviendront.',
  fastForwardInfoForNonMandatoryAudioActivity:
    'Vous pouvez avancer dans cet audio. Les questions que vous sautez reviendront.',
  fastForwardInfoForNonMandatoryVideoActivity:
    'Vous pouvez avancer dans cette vidéo. Les questions que vous sautez reviendront.',
  forwardTen: '10 secondes en avant',
  happyLearning: 'Bonne formation',
  hideControls: 'Masquer les commandes',
  normal: 'Normale',
  notTheRightAnswer: 'Ce n’est pas la bonne réponse',
  oopsText: 'Oups',
  pause: 'Pause',
  play: 'Lire',
  playbackSpeed: 'Vitesse de lecture',
  position: 'Position',
  quality: 'Qualité',
  reTakeQuestion: 'Répondre à nouveau',
  reWatchClip: 'Revoir l’extrait',
  showControls: 'Afficher les commandes',
  thatIsTheRightAnswer: 'C’est la bonne réponse',
  translateHint: 'Touchez le globe pour d’autres langues',
  unableToLoad: 'Impossible de charger la vidéo',
  unableToLoadVideo: 'Impossible de lire cette vidéo.',
  videoPlayBackUnAvailable: 'Vidéo non disponible',
  videoPlayBackUnAvailableInfo:
    'YouTube n’est pas accessible depuis votre réseau. Cette vidéo ne peut donc pas être lue.',
  watchRecording: 'Regarder l’enregistrement',
};
