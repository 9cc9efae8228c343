import type { Texts } from '../texts.ts';

export const artifact: Texts['artifact'] = {
  addCommentOptional: 'Ajouter un commentaire (facultatif)',
  artifactReviewers: '%count% %reviewerText%',
  awesome: 'Bravo !',
  completed: 'Terminé',
  earlyCompletionWarning: {
    article: {
      negative: 'Continuer à lire',
      positive: 'Oui, j’ai fini',
    },
    description: 'Vous y avez passé moins de temps que d’habitude. Voulez-vous terminer quand même ?',
    title: 'Déjà fini ?',
  },
  emptyView: {
    noArtefactAvailable: 'Les {term_artefact_2} apparaîtront ici.',
  },
  failedAddingRateAndComment: 'Impossible d’enregistrer votre note. Réessayez.',
  failedLoadingComments: 'Impossible de charger les commentaires. Réessayez.',
  fetchingView: {
    loadingPodCast: 'Chargement du podcast…',
  },
  finishBtnText: {
    article: 'J’ai lu ceci',
    podcast: 'J’ai écouté ceci',
    video: 'J’ai regardé ceci',
  },
  giveYourRating: 'Votre note',
  hopeYouEnjoyThat: 'Nous espérons que cela vous a plu.',
  hrsText: 'h',
  hrText: 'h',
  infoIconModal: {
    article: {
      message: 'Quand vous avez fini de lire, touchez le bouton en bas pour terminer cet article.',
    },
    buttonText: 'Compris',
    podcast: {
      message: 'Quand vous avez fini d’écouter, touchez le bouton en bas pour terminer ce podcast.',
    },
    podcastInfo: {
      message: 'Écoutez le podcast, puis touchez ce bouton pour le terminer.',
    },
    title: 'Comment terminer ce contenu',
    video: {
      message: 'Quand vous avez fini de regarder, touchez le bouton en bas pour terminer cette vidéo.',
    },
    videoInfo: {
      message: 'Regardez la vidéo, puis touchez ce bouton pour la terminer.',
    },
  },
  loading: 'Chargement de l’{term_artefact_1}…',
  loadingRatingAndComments: 'Chargement des notes et des commentaires…',
  loadingRelated: 'Recherche de contenus similaires…',
  minsText: 'min',
  minText: 'min',
  pausePodcast: 'Pause',
  playPodcast: 'Lire',
  pleaseWait: 'Un instant…',
  podcastPosition: 'Position dans le podcast',
  ratingAndCommentsTitle: 'Notes et commentaires',
  ratings: 'Notes de l’{term_artefact_1}',
  relatedTitle: 'Contenus similaires',
  secsText: 's',
  secText: 's',
  skillsAndTag: '{term_skill_short_2} et étiquettes',
  skipBack: 'Reculer de 10 secondes',
  skipForward: 'Avancer de 30 secondes',
  startArtifact: 'Voulez-vous commencer cet {term_artefact_1} ?',
  thankyouForRating: 'Merci pour votre note.',
};
