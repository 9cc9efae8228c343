export const videoTexts = {
  auto: 'Auto',
  backTen: '10 seconds back',
  brilliant: 'Brilliant!',
  doubleTapHint: 'Double tap the sides to jump 10 seconds',
  exitFullScreen: 'Leave full screen',
  fastForwardInfoForMandatoryAudioActivity:
    'This audio is mandatory, so please listen to all of it. Questions you skip will still come up.',
  fastForwardInfoForMandatoryVideoActivity:
    'This video is mandatory, so please watch all of it. Questions you skip will still come up.',
  fastForwardInfoForNonMandatoryAudioActivity:
    'You can skip ahead in this audio. Questions you skip will still come up.',
  fastForwardInfoForNonMandatoryVideoActivity:
    'You can skip ahead in this video. Questions you skip will still come up.',
  forwardTen: '10 seconds ahead',
  happyLearning: 'Happy learning',
  hideControls: 'Hide controls',
  normal: 'Normal',
  notTheRightAnswer: 'That’s not the right answer',
  oopsText: 'Oops',
  pause: 'Pause',
  play: 'Play',
  position: 'Position',
  reTakeQuestion: 'Answer again',
  reWatchClip: 'Watch again',
  showControls: 'Show controls',
  thatIsTheRightAnswer: 'That’s the right answer',
  translateHint: 'Tap the globe for other languages',
  unableToLoadVideo: 'This video can’t be played.',
  videoPlayBackUnAvailable: 'Video not available',
  videoPlayBackUnAvailableInfo: 'YouTube can’t be reached from your network, so this video can’t be played.',
  watchRecording: 'Watch recording',
};
