import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { dateText } from '../../models/dateText';
import { readUtcDate } from '../../models/readUtcDate';

export interface LogRecord {
  eventIdentifier?: string;
  eventDate?: string | null;
  pointsEarned?: number | null;
  entityType?: number | null;
  /** The name of a module or content item. */
  moduleName?: string | null;
  /** The name of a journey. */
  entityName?: string | null;
  activityName?: string | null;
  /** The server's own text, for events that have no template here. */
  event?: string | null;
  /** How many entries the whole log has. Only the first entry of a page says it. */
  totalCount?: number;
}

const EventEntities = { MODULE: 1, ACTIVITY: 2, BUZZ: 3, USER_ACTION: 4, ARTIFACT: 5, JOURNEY: 6 } as const;

type Template = keyof typeof CurrentLanguage.Language.leaderBoardEventMessage;

/** The template of each event, by the name that the server gives it. */
const LeaderBoardEvents: Record<string, Template> = {
  externalClassroomModuleCompletion: 'externalClassroomModuleCompletion',
  onAssignmentActivityCompleted: 'onAssignmentCompletion',
  onAttendLiveClass: 'onAttendLiveClass',
  onAttendLiveClassAndWatchRecordingReplay: 'onAttendLiveClassAndReplay',
  onBuzzPostCommentCreated: 'onBuzzPostComment',
  onBuzzPostCreated: 'onPostingBuzz',
  onClassroomModuleCompletion: 'onAttendingClassroomModule',
  onClassroomSurveySubmitted: 'onClassroomSurveySubmit',
  onDocumentActivityCompleted: 'onDocumentActivityCompletion',
  // The server writes this name with a small "e".
  onearlySelfPacedModuleCompletion: 'onEarlySPModuleCompletion',
  onFlashCardActivityCompleted: 'onFlashCardsCompletion',
  onInteractiveActivityCompleted: 'onSCORMCompletion',
  onMaxScoreCredit: 'onMaxingQuiz',
  onMoocModuleCompleted: 'onMoocModuleCompletion',
  onQuizActivityFailCompleted: 'onFailingQuiz',
  onQuizActivityPassCompleted: 'onPassingQuiz',
  onSelfPacedModuleCompleted: 'onSPModuleCompletion',
  onSelfPacedModuleSurveySubmitted: 'onSPSurveySubmission',
  onUserFirstLogin: 'onFirstLogin',
  onUserLogin: 'onUserLogin',
  onVideoActivityCompleted: 'onVideoActivityCompletion',
  onWatchRecordingReplay: 'onWatchRecordingReplay',
  onWebLinkActivityCompleted: 'weblinkActivityCompletion',
  onYouTubeActivityCompleted: 'onYoutubeActivityCompletion',
  onArtifactArticleCompleted: 'onArtifactArticleCompleted',
  onArtifactVideoCompleted: 'onArtifactVideoCompleted',
  onArtifactPodcastCompleted: 'onArtifactPodcastCompleted',
  onJourneyCompleted: 'onJourneyCompleted',
};

const quote = (text: string) => `"${text}"`;
const deleted = (term: string) => `(${CurrentLanguage.Language.common.deletedText} ${term})`;

/** An event that has earned points, put into words. */
export class LeaderBoardLog {
  static EventEntities = EventEntities;
  static LeaderBoardEvents = LeaderBoardEvents;

  constructor(private record: LogRecord) {}

  get hasPoints() {
    return Boolean(this.record.pointsEarned);
  }

  getPointsText(): string {
    const { pointsText } = CurrentLanguage.Language.leaderBoardEventMessage;
    return fillTerms(pointsText, { pointsEarned: this.record.pointsEarned });
  }

  getEventDescriptionText(): string {
    const { eventIdentifier, entityType, moduleName, entityName, activityName, event } = this.record;
    const { leaderBoardEventMessage, terms } = CurrentLanguage.Language;
    const template =
      eventIdentifier && Object.hasOwn(LeaderBoardEvents, eventIdentifier)
        ? leaderBoardEventMessage[LeaderBoardEvents[eventIdentifier]]
        : '';
    const fill = (name: string) =>
      fillTerms(template, { moduleName: quote(name), activityName: quote(activityName ?? '') });
    switch (entityType) {
      case EventEntities.MODULE:
        return fill(moduleName || deleted(terms.module));
      case EventEntities.JOURNEY:
        return fill(entityName || deleted(terms.journey));
      case EventEntities.ACTIVITY:
      case EventEntities.ARTIFACT:
        return fill(moduleName ?? '');
      default:
        return fillTerms(template) || event || '';
    }
  }

  /** Empty for events without a date. */
  getCompletedDateText(): string {
    const { atTime } = CurrentLanguage.Language.common;
    const date = dateText(readUtcDate(this.record.eventDate), `MMM D, YYYY [${atTime}] h:mm A`);
    return date && fillTerms(CurrentLanguage.Language.leaderBoardEventMessage.onDateCompletedText, { date });
  }
}
