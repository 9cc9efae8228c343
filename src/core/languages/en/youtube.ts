export const youtubeTexts = {
  artifactCompletionMessage: 'Watch at least %completionPercentage% percent of this video to complete it.',
  completionMessage: 'Watch at least %completionPercentage% percent of this video to complete it.',
  markAsComplete: 'Mark as complete',
  markingAsComplete: 'Saving your progress…',
  networkError: 'You’ve lost your connection. Please go online and open the video again.',
  reDirectNote: 'Please watch the video here. Time on YouTube doesn’t count toward your progress.',
};
