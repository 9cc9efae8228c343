import { ActivityTypes } from '../../core/activityTypes';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecord } from '../../core/lib/readValues';
import { Utilities } from '../../core/utilities/Utilities';
import { QuizSettings } from '../quiz/QuizSettings';
import type { Activity } from './Activity';

interface ActivityDisplayMeta {
  typeName: string | null;
  /** Minutes; -1 for a quiz without a time limit. */
  estimatedTime: number;
  unit: string;
  volumeDisplay: number | string;
}

type Unit = 'page' | 'question' | 'card';

const minutes = (seconds: number) => Math.ceil(seconds / 60);

/** The duration and size of an activity, for the row that lists it. */
export function activityDisplayMeta(activity: Activity): ActivityDisplayMeta {
  const { volume, estimatedDuration, metaInformation } = activity;
  const unitText = (unit: Unit) =>
    CurrentLanguage.Language.activity[volume === 1 ? unit : (`${unit}_n` as const)];
  const estimateOr = (fallback: number) => (estimatedDuration ? minutes(estimatedDuration) : fallback);
  const inPages = (typeName: string, estimatedTime: number) => ({
    typeName,
    estimatedTime,
    unit: unitText('page'),
    volumeDisplay: volume,
  });
  const video = (typeName: string) => ({
    typeName,
    estimatedTime: estimateOr(minutes(volume)),
    unit: CurrentLanguage.Language.activity.runtime,
    volumeDisplay: Utilities.formatToTimeString(volume * 1000),
  });

  switch (activity.activityType) {
    case ActivityTypes.DIGITAL_WHITEBOARD:
      return inPages('Document', estimateOr(volume * 2));
    case ActivityTypes.WEBLINK:
      return inPages('Weblink', metaInformation ? estimateOr(10) : 0);
    case ActivityTypes.INTERACTIVE:
      return inPages('Interactive', estimateOr(volume * 10));
    case ActivityTypes.VIDEO:
      return video('Video');
    case ActivityTypes.YOUTUBE_VIDEO:
      return video('YouTube Video');
    case ActivityTypes.QUIZ:
    case ActivityTypes.NEW_OBJECTIVE_QUIZ: {
      const settings = metaInformation ? new QuizSettings(readRecord(metaInformation)) : null;
      return {
        typeName: 'Quiz',
        estimatedTime: settings?.getAllowedDuration() ?? 0,
        unit: unitText('question'),
        volumeDisplay: settings?.getNumberOfQuestionsToLaunch(volume) ?? volume,
      };
    }
    case ActivityTypes.ASSIGNMENT:
      return {
        typeName: 'Assignment',
        estimatedTime: Number(readRecord(metaInformation).approxTimeToComplete) || 0,
        unit: unitText('question'),
        volumeDisplay: volume,
      };
    case ActivityTypes.FLASHCARD:
      return {
        typeName: 'Flash Card',
        estimatedTime: estimateOr(volume * 2),
        unit: unitText('card'),
        volumeDisplay: volume,
      };
    default:
      return { typeName: null, estimatedTime: 0, unit: '', volumeDisplay: volume };
  }
}
