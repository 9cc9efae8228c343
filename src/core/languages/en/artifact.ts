export const artifactTexts = {
  addCommentOptional: 'Add a comment (optional)',
  artifactReviewers: '%count% %reviewerText%',
  awesome: 'Well done!',
  completed: 'Completed',
  earlyCompletionWarning: {
    article: {
      negative: 'Keep reading',
      positive: 'Yes, I’m done',
    },
    description: 'You’ve spent less time on this than it usually takes. Do you want to finish anyway?',
    title: 'Done already?',
  },
  emptyView: {
    noArtefactAvailable: 'There are no {term_artefact_2} here yet.',
  },
  failedAddingRateAndComment: 'Your rating couldn’t be saved. Please try again.',
  failedLoadingComments: 'The comments couldn’t be loaded. Please try again.',
  fetchingView: {
    loadingPodCast: 'Loading podcast…',
  },
  finishBtnText: {
    article: 'I’ve read this',
    podcast: 'I’ve listened to this',
    video: 'I’ve watched this',
  },
  giveYourRating: 'Your rating',
  hopeYouEnjoyThat: 'We hope you enjoyed it.',
  hrsText: 'hrs',
  hrText: 'hr',
  infoIconModal: {
    article: {
      message: 'When you’ve finished reading, tap the button at the bottom to complete this article.',
    },
    buttonText: 'Got it',
    podcast: {
      message: 'When you’ve finished listening, tap the button at the bottom to complete this podcast.',
    },
    podcastInfo: {
      message: 'Listen to the podcast, then tap this button to complete it.',
    },
    title: 'How to complete this',
    video: {
      message: 'When you’ve finished watching, tap the button at the bottom to complete this video.',
    },
    videoInfo: {
      message: 'Watch the video, then tap this button to complete it.',
    },
  },
  loading: 'Loading {term_artefact_1}…',
  loadingRatingAndComments: 'Loading ratings and comments…',
  loadingRelated: 'Finding more like this…',
  minsText: 'mins',
  minText: 'min',
  pausePodcast: 'Pause',
  playPodcast: 'Play',
  pleaseWait: 'Please wait…',
  podcastPosition: 'Position in the podcast',
  ratingAndCommentsTitle: 'Ratings and comments',
  ratings: '{term_artefact_1} ratings',
  relatedTitle: 'More like this',
  secsText: 'secs',
  secText: 'sec',
  skillsAndTag: '{term_skill_short_2} and tags',
  skipBack: 'Back 10 seconds',
  skipForward: 'Forward 30 seconds',
  startArtifact: 'Do you want to start this {term_artefact_1}?',
  thankyouForRating: 'Thank you for your rating.',
};
