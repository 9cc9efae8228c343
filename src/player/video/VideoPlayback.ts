import { PlatformHelper } from '../../core/device/PlatformHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { AppStateName } from '../../platform/appState';
import type { VideoHandle } from '../../platform/video';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { observable } from '../../ui/observable';
import type { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import { ActivityPlaybackUsageAnalyticsModel } from './ActivityPlaybackUsageAnalyticsModel';
import { type PlaybackState, VIDEO_PLAYBACK } from './constants';
import { type InteractiveAnswer, InteractiveAnswers } from './InteractiveAnswers';
import { changeToOfflineCopy } from './requests';
import type { VideoActivity } from './VideoActivity';
import type { VideoInteractiveQuestion } from './VideoInteractiveQuestion';

interface VideoPlaybackOptions {
  activityDetails: VideoActivity;
  /** The length from the module's list, in seconds. */
  volume: number;
  /** Whether a message covers the video at the start, so that it has to wait. */
  isHeld: boolean;
  getTracker: () => Pick<AnalyticsTracker, 'pauseActualTime' | 'resumeActualTime'> | null;
  /** Explains what happens to questions that the learner skips. */
  openInfoModal: () => void;
  onEnded: () => void;
}

/** Positions and lengths are in seconds. */
export interface VideoState {
  paused: PlaybackState;
  isVideoLoaded: boolean;
  isBuffering: boolean;
  isEnded: boolean;
  isError: boolean;
  /** A new key creates a new player, for another try after an error. */
  videoActivityKey: number;
  currentTime: number;
  /** The target of a jump that isn't finished yet. */
  seekTime: number | null;
  totalDuration: number;
  bufferedDuration: number;
  /** -1 if no question is shown. */
  questionIdToShow: number;
  submittedCorrectAnswerQuestionIds: number[];
  /** Whether enough was watched to complete the activity. */
  isWatched: boolean;
}

const { PAUSED, NOT_PAUSED } = VIDEO_PLAYBACK;
const NO_QUESTION = -1;
const videoCompletionThreshold = 95;
const DOUBLE_TAP_JUMP = 10;
/** The longest distance between two progress reports, at double speed, in seconds. */
const LONGEST_REPORT_GAP = 2;
/** Android reports the progress late, so questions may come this much earlier there, in milliseconds. */
const EARLY_ON_ANDROID = 500;

/** The state of an open video: playing, watched parts and questions. */
export class VideoPlayback {
  readonly usageAnalyticsModel: ActivityPlaybackUsageAnalyticsModel;
  readonly isAudio: boolean;
  readonly playsInBackground: boolean;
  /** Set by `VideoView`. */
  readonly videoPlayer: { current: Pick<VideoHandle, 'seek' | 'enterFullscreen'> | null } = { current: null };
  private readonly answers: InteractiveAnswers;
  private readonly state = observable<VideoState>({
    paused: PAUSED,
    isVideoLoaded: false,
    isBuffering: true,
    isEnded: false,
    isError: false,
    videoActivityKey: 0,
    currentTime: 0,
    seekTime: null,
    totalDuration: 0,
    bufferedDuration: 0,
    questionIdToShow: NO_QUESTION,
    submittedCorrectAnswerQuestionIds: [],
    isWatched: false,
  });

  private isHeld: boolean;
  /** The video was about to start when a message covered it, so it starts when that closes. */
  private playsAfterNote = false;
  private isInBackground = false;
  private isOut = false;
  private hasDuration = false;
  private hasReWatchedClip = false;
  private isVideoInfoModalSeen = false;
  /** The position at which an error has stopped the video. The next try continues there. */
  private retryFrom: number | null = null;

  constructor(private readonly options: VideoPlaybackOptions) {
    const { activityDetails, volume } = options;
    this.isHeld = options.isHeld;
    this.isAudio = FileProcessing.isAudioFile(activityDetails.extension);
    this.playsInBackground =
      this.isAudio ||
      (PlatformHelper.isAndroid() && ApplicationSettingsHelper.enableBackgroundPlayOfNativeVideoActivity);
    this.answers = new InteractiveAnswers(activityDetails.activityId);
    this.usageAnalyticsModel = new ActivityPlaybackUsageAnalyticsModel({
      playbackDuration: volume,
      previousUsageAnalytics: activityDetails.usageAnalytics,
      activityMetaInformation: activityDetails.activityMetaInformation,
    });
    this.set({ submittedCorrectAnswerQuestionIds: activityDetails.userAnsweredQuestionIds });
  }

  get = () => this.state.get();
  /** Renders the calling component at every change. */
  use = () => this.state.use();
  /**
   * Renders the calling component only when these values change. Prefer this to `use`: the time changes twice
   * a second.
   */
  useOnly = <Key extends keyof VideoState>(...keys: Key[]) => this.state.useOnly(...keys);
  private set(changes: Partial<VideoState>) {
    this.state.set({ ...this.state.get(), ...changes });
  }

  get isPlaying() {
    return this.get().paused === NOT_PAUSED;
  }
  get questionToShow(): VideoInteractiveQuestion | undefined {
    const { questionIdToShow } = this.get();
    return this.options.activityDetails.interactiveQuestions.find(
      ({ questionId }) => questionId === questionIdToShow,
    );
  }
  private get mayPlay() {
    const isAway = this.isInBackground && !this.playsInBackground;
    return !this.isHeld && !this.isOut && !isAway && this.get().questionIdToShow === NO_QUESTION;
  }

  isWatched = () =>
    this.hasDuration &&
    this.usageAnalyticsModel.getUsageCompletionPercentage(true) >= videoCompletionThreshold;

  /** The tracker calls this for each save. */
  updateCurrentUsageAnalytics = () => {
    void this.answers.send();
    if (this.isPlaying && this.get().seekTime === null) this.updateLastUsageAnalyticsPacket();
    return this.usageAnalyticsModel.getCurrentUsageAnalytics();
  };
  /** Starts a new segment if the video is playing, otherwise ends the last one. */
  private createOrUpdateNewUsageAnalyticsPacket() {
    this.usageAnalyticsModel.updateCurrentUsageAnalytics(this.isPlaying, this.get().currentTime);
  }
  private updateLastUsageAnalyticsPacket() {
    this.usageAnalyticsModel.updateCurrentUsageAnalytics(false, this.get().currentTime);
    if (!this.get().isWatched && this.isWatched()) this.set({ isWatched: true });
  }

  private play(changes: Partial<VideoState> = {}) {
    const mayPlay = this.mayPlay;
    this.set({ ...changes, paused: mayPlay ? NOT_PAUSED : PAUSED });
    if (mayPlay) this.options.getTracker()?.resumeActualTime();
    else this.playsAfterNote = this.isHeld;
    this.createOrUpdateNewUsageAnalyticsPacket();
  }
  pause = (changes: Partial<VideoState> = {}) => {
    const wasPlaying = this.isPlaying;
    this.set({ ...changes, paused: PAUSED });
    this.options.getTracker()?.pauseActualTime();
    if (wasPlaying) this.createOrUpdateNewUsageAnalyticsPacket();
  };

  private learnDuration(duration: number) {
    if (!Number.isFinite(duration) || duration <= 0 || duration === this.get().totalDuration) return;
    this.usageAnalyticsModel.setPlaybackDuration(duration);
    this.hasDuration = true;
    this.set({ totalDuration: duration, isWatched: this.isWatched() });
  }

  /** The furthest position of earlier visits. If that is the end, the first part that wasn't watched. */
  private get resumePoint() {
    const { activityDetails } = this.options;
    if (activityDetails.isComplete) return 0;
    const start = this.usageAnalyticsModel.getStartPoint() / 1000;
    const isAtEnd = Math.floor(start) >= Math.floor(this.get().totalDuration);
    return isAtEnd ? this.usageAnalyticsModel.getLeastStartPoint() / 1000 : start;
  }

  onLoad = ({ duration }: { duration: number }) => {
    this.learnDuration(duration);
    const start = this.retryFrom ?? this.resumePoint;
    this.retryFrom = null;
    // iPhones load a video again by themselves if it has failed while the app was away.
    this.set({ isVideoLoaded: true, isError: false, isBuffering: false, currentTime: start });
    // The video starts to play only when the jump is done.
    if (start > 0) this.toSeek(start);
    else this.play();
  };

  onProgress = ({ currentTime, duration, bufferedTime }: Record<string, number>) => {
    const { seekTime, questionIdToShow } = this.get();
    if (!this.isPlaying || seekTime !== null || questionIdToShow !== NO_QUESTION) return;
    if (this.ask(currentTime)) return;
    this.learnDuration(duration);
    this.set({ currentTime, bufferedDuration: bufferedTime, isBuffering: false });
    this.updateLastUsageAnalyticsPacket();
  };

  onBuffer = (isBuffering: boolean) => {
    const { isVideoLoaded, seekTime } = this.get();
    if (isVideoLoaded) this.set({ isBuffering: isBuffering || seekTime !== null });
  };

  /** The system has paused the video, for example because headphones were pulled out. */
  onAudioBecomingNoisy = () => {
    if (this.get().seekTime === null) this.pause();
  };

  onEnd = () => {
    if (this.get().isEnded) return;
    const { totalDuration, currentTime, seekTime } = this.get();
    // The last progress report came a little before the end, so count the rest as watched, too.
    if (seekTime === null && totalDuration - currentTime < LONGEST_REPORT_GAP) {
      this.set({ currentTime: totalDuration });
      this.updateLastUsageAnalyticsPacket();
    }
    this.pause({
      isEnded: true,
      isBuffering: false,
      seekTime: null,
      currentTime: totalDuration,
      bufferedDuration: totalDuration,
    });
    this.options.onEnded();
    this.ask(totalDuration);
  };

  onError = ({ message }: { message: string }) => {
    const { isVideoLoaded, seekTime, currentTime } = this.get();
    if (isVideoLoaded) this.retryFrom = seekTime ?? currentTime;
    this.pause({ isError: true, isBuffering: false, seekTime: null });
    AppAlert.show({ title: CurrentLanguage.Language.video.unableToLoad, message });
  };

  private async tryAgain() {
    this.set({ isError: false, isBuffering: true });
    await changeToOfflineCopy(this.options.activityDetails).catch(() => undefined);
    this.set({ videoActivityKey: Date.now() });
  }
  onPlayPauseChange = () => {
    const { isError, isEnded } = this.get();
    if (isError) void this.tryAgain();
    else if (isEnded) this.toSeek(0);
    else if (this.isPlaying) this.pause();
    else this.play();
  };

  onFullScreenChange = () => {
    const { isEnded, isError, seekTime } = this.get();
    if (!isEnded && !isError && seekTime === null && !this.isPlaying) this.play();
  };
  /** Somebody has pressed the play button of their headphones. */
  onPlayRequest = () => {
    this.onFullScreenChange();
    return this.isPlaying;
  };

  toSeek(target: number) {
    const seekTime = Math.max(0, Math.min(target, this.get().totalDuration || target));
    this.createOrUpdateNewUsageAnalyticsPacket();
    this.set({ isBuffering: true, seekTime });
    this.videoPlayer.current?.seek(seekTime);
  }
  /** After a jump the video plays, even if it was paused before. */
  onVideoSeekComplete = () => {
    const { seekTime, totalDuration } = this.get();
    if (seekTime === null) return;
    // At the very end there is nothing to play: the player would start again from the beginning.
    if (totalDuration > 0 && seekTime >= totalDuration) {
      this.set({ isEnded: false, paused: PAUSED });
      this.onEnd();
    } else this.play({ currentTime: seekTime, seekTime: null, isEnded: false, isBuffering: false });
  };

  private hasUnansweredQuestions(target: number) {
    return this.isQuestionAvailableForCurrentTime(target) !== undefined;
  }
  onSeekBarSeeked = ([target]: number[]) => {
    const { isComplete } = this.options.activityDetails;
    if (!isComplete && !this.isVideoInfoModalSeen && this.hasUnansweredQuestions(target)) {
      this.isVideoInfoModalSeen = true;
      this.options.openInfoModal();
    } else this.toSeek(target);
  };
  private jump(seconds: number) {
    const { seekTime, currentTime, isError } = this.get();
    if (!isError) this.onSeekBarSeeked([(seekTime ?? currentTime) + seconds]);
  }
  onVideoForward = () => !this.get().isEnded && this.jump(DOUBLE_TAP_JUMP);
  onVideoBackward = () => this.jump(-DOUBLE_TAP_JUMP);

  /** The first question up to this position that was never answered correctly. */
  isQuestionAvailableForCurrentTime(position: number) {
    const { submittedCorrectAnswerQuestionIds: answered } = this.get();
    const latest = position * 1000 + (PlatformHelper.isAndroid() ? EARLY_ON_ANDROID : 0);
    return this.options.activityDetails.interactiveQuestions.find(
      ({ questionId, timeToProjectQuestion }) =>
        timeToProjectQuestion <= latest && !answered.includes(questionId),
    );
  }
  private ask(position: number) {
    const question = this.isQuestionAvailableForCurrentTime(position);
    if (question) this.pause({ questionIdToShow: question.questionId });
    return question !== undefined;
  }
  onSubmitInteractiveQuestionAnswer = (answer: InteractiveAnswer, questionId: number) => {
    const question = this.questionToShow;
    const { submittedCorrectAnswerQuestionIds: answered } = this.get();
    if (question?.questionId !== questionId || answered.includes(questionId)) return;
    this.answers.add({ ...answer, isRewatched: this.hasReWatchedClip }, question);
    if (!answer.isCorrect) return;
    this.hasReWatchedClip = false;
    this.set({ submittedCorrectAnswerQuestionIds: [...answered, questionId] });
  };
  onCloseInteractiveQuestion = () => {
    this.set({ questionIdToShow: NO_QUESTION });
    const { isEnded, totalDuration } = this.get();
    if (!isEnded) this.play();
    else this.ask(totalDuration);
  };
  /** Plays again from the question before this one, or from the start. */
  onReWatchClipFromPreviousCuePoint = () => {
    const cue = this.questionToShow?.timeToProjectQuestion ?? 0;
    const earlier = this.options.activityDetails.interactiveQuestions
      .map(({ timeToProjectQuestion }) => timeToProjectQuestion)
      .filter((time) => time < cue);
    const target = Math.max(0, ...earlier);
    this.hasReWatchedClip = true;
    this.set({ questionIdToShow: NO_QUESTION });
    this.toSeek((target && target + 0.1) / 1000);
  };

  /**
   * Stops the video while a message covers it. If it was about to start, it does so when the message closes.
   */
  holdForModal(isHeld: boolean) {
    if (isHeld === this.isHeld) return;
    this.isHeld = isHeld;
    if (isHeld) this.pause();
    else if (this.playsAfterNote) this.play();
    this.playsAfterNote = false;
  }

  /** Stops the video while another screen covers it. It also stays paused if a load or a jump ends there. */
  holdWhileOut(isOut: boolean) {
    this.isOut = isOut;
    if (isOut) this.pause();
  }

  onHandleAppStateChange = (next: AppStateName) => {
    const wasInBackground = this.isInBackground;
    this.isInBackground = next !== 'active';
    if (this.isInBackground && !wasInBackground && !this.playsInBackground) this.pause();
    // When the learner returns to the app, the tracker counts the time again. Stop it if the video is paused.
    if (!this.isInBackground && !this.isPlaying) this.options.getTracker()?.pauseActualTime();
  };
}
