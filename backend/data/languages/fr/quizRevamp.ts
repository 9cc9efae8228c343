import type { Texts } from '../texts.ts';

export const quizRevamp: Texts['quizRevamp'] = {
  alert: {
    anotherDeviceProgressWarning:
      'Vous avez déjà commencé ce quiz sur un autre appareil. Terminez-le là-bas.',
    quizAnswerAlert:
      'Vous n’avez pas encore répondu à toutes les questions. Voulez-vous envoyer quand même ?',
    quizMandatoryAnswerAlert:
      'Répondez à toutes les questions avant d’envoyer. Sans réponse : %unAnsweredQuestionsCount%',
    quizSubmitConfirmation: 'Vous avez répondu à toutes les questions. Voulez-vous envoyer le quiz ?',
    saveFailed: 'Impossible d’enregistrer votre réponse. Réessayez.',
    submitFailed: 'Impossible d’envoyer votre quiz',
    timeUp: 'Le temps est écoulé',
  },
  areYouReady: 'On y va ?',
  attempted: 'Avec réponse',
  backToScoreCard: 'Retour aux résultats',
  correct: 'Correcte',
  current: 'Actuelle',
  instructions: {
    and: 'et',
    numberOfQuestionsInSection: '%totalQuestion% %questionLabel% dans %sectionName%',
    numberOfSections: 'Il comporte %totalSections% sections :',
    questionPlural: 'questions',
    questionSingular: 'question',
    revealAnswer: 'Vous verrez la bonne réponse après chaque question.',
    stableInternetConnection: 'Assurez-vous d’avoir une connexion à Internet stable.',
    timedQuiz:
      '%totalQuestions% %questionLabel% en %quizLimitMinutes% min. Le quiz se termine quand le temps est écoulé.',
    title: 'Bon à savoir',
    unTimedQuiz:
      '%totalQuestions% %questionLabel%, sans limite de temps. Prenez tout le temps qu’il vous faut.',
  },
  loading: {
    questions: 'Chargement des questions…',
    quiz: 'Chargement du quiz…',
  },
  multiChoiceInfo: 'Plusieurs réponses peuvent être bonnes.',
  noExplanation: 'Il n’y a pas d’explication pour cette question.',
  prev: 'Précédent',
  question: 'Question',
  result: {
    attempt: 'Tentative',
    backToModule: 'Retour au {term_module_1}',
    congratulations: 'Félicitations !',
    correct: 'Correctes',
    failQuiz: 'Pas réussi cette fois',
    inCorrect: 'Incorrectes',
    passedQuiz: 'Vous avez réussi !',
    percentage: 'Résultat',
    questionAttempted: 'Questions avec réponse : %attempted% sur %total%',
    reAttempt: 'Réessayer (encore %reAttemptCount% fois)',
    reviewQuestions: 'Revoir les questions',
    right: 'Justes',
    score: 'Score',
    seeAllDetails: 'Voir tous les détails',
    thankYouMessage: 'Merci d’avoir répondu au quiz',
    totalScore: 'Score total',
    wrong: 'Fausses',
    yourScore: 'Votre score',
  },
  scoreOutOf: '%score% sur %maxScore%',
  seeExplanation: 'Voir l’explication',
  selectLanguageMessage: 'Choisissez la langue de ce quiz.',
  startQuiz: 'Commencer le quiz',
  submitQuiz: 'Envoyer le quiz',
  unattempted: 'Sans réponse',
};
