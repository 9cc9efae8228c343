export const videoTexts = {
  auto: 'Auto',
  brilliant: 'Brilliant!',
  fastForwardInfoForMandatoryAudioActivity:
    'This audio is mandatory, so please listen to all of it. Questions you skip will still come up.',
  fastForwardInfoForMandatoryVideoActivity:
    'This video is mandatory, so please watch all of it. Questions you skip will still come up.',
  fastForwardInfoForNonMandatoryAudioActivity:
    'You can skip ahead in this audio. Questions you skip will still come up.',
  fastForwardInfoForNonMandatoryVideoActivity:
    'You can skip ahead in this video. Questions you skip will still come up.',
  happyLearning: 'Happy learning',
  normal: 'Normal',
  notTheRightAnswer: 'That’s not the right answer',
  oopsText: 'Oops',
  pause: 'Pause',
  reTakeQuestion: 'Answer again',
  reWatchClip: 'Watch again',
  thatIsTheRightAnswer: 'That’s the right answer',
  unableToLoadVideo: 'This video can’t be played.',
  videoPlayBackUnAvailable: 'Video not available',
  videoPlayBackUnAvailableInfo: 'YouTube can’t be reached from your network, so this video can’t be played.',
  watchRecording: 'Watch recording',
};
