import { useRef, useState } from 'react';
import { AppEvents } from '../../../core/events/AppEvents';
import { useLater } from '../../../ui/useLater';
import type { OpenActivity } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useCompletion } from '../../useCompletion';
import { type InteractiveDetails, rememberPackageUsage } from '../requests';
import { useContinuedVisit } from '../useContinuedVisit';
import { ActivityInteractiveUsageAnalyticsModel } from './ActivityInteractiveUsageAnalyticsModel';
import { readStatement } from './readStatement';

export type PackageProps = ActivityPlayerProps & OpenActivity<InteractiveDetails>;

interface PackageOptions {
  /** The content runs in a browser, so the time is measured there instead of in the app. */
  isOutside: boolean;
  send: (text: string) => void;
  onStart: () => void;
}

const CLOSE_DELAY = 1000;
const REFRESH_DELAY = 1500;

/** Talks with packaged content, saves the data that it sends, and completes the activity. */
export function usePackage(props: PackageProps, { isOutside, send, onStart }: PackageOptions) {
  const { details, leaving, user } = props;
  const isScrom = details.isScrom === true;
  const [model] = useState(
    () =>
      new ActivityInteractiveUsageAnalyticsModel({
        userId: user.userName,
        userName: `${user.firstName} ${user.lastName}`,
        isScrom,
        isAnimatedPpt: details.isAnimatedPpt === true,
        previousUsageAnalytics: details.usageAnalytics,
      }),
  );
  const [isDone, setIsDone] = useState(() => model.isUsageComplete());
  const [isClosing, setIsClosing] = useState(false);
  const savedScore = useRef(model.getScore());
  /** The score in the newest save. It differs from `savedScore` until the server has confirmed it. */
  const sentScore = useRef(savedScore.current);
  const later = useLater();

  const completion = useCompletion({
    player: props,
    open: props,
    isComplete: details.isComplete,
    cumulativeTimeSpent: details.cumulativeTimeSpent,
    isDone: () => model.isUsageComplete(),
    // This timer isn't cleared on purpose: the module's list has to reload after this player has closed.
    onCompleted: () => setTimeout(() => AppEvents.fire('refreshAfterScromActivityCompletion'), REFRESH_DELAY),
  });

  useContinuedVisit(props, {
    earlier: model.lastUsageAnalytics,
    remember: rememberPackageUsage,
    isSentWithoutModule: true,
    browserMode: isOutside,
    neverResume: isScrom,
    updateCurrentUsageAnalytics: () => {
      const score = model.getScore();
      sentScore.current = score;
      const { isXAPI, lrsConfig } = details;
      return {
        metaData: model.getCurrentUsageAnalytics(),
        markComplete: completion.completesNow(),
        isXAPI,
        lrsConfig,
        score,
        isPassed: model.isUsageComplete(),
      };
    },
    onSaved: ({ markComplete, isPassed, score }) => {
      if (!markComplete && isPassed && score !== savedScore.current) {
        props.onUpdateActivityConsumed(props.activityId, props.variantActivityId, props.displayedActivityId);
      }
      savedScore.current = score;
    },
    onStart: (tracker) => {
      tracker.setControlTimeout();
      onStart();
    },
  });

  const save = () =>
    leaving.tracker.current?.saveCurrentUsageAnalytics(true).catch(() => {
      // The save has failed, so let the next message from the content try again.
      sentScore.current = savedScore.current;
    });

  const close = async () => {
    if (!isScrom || !model.isUsageComplete()) {
      leaving.leave(props.onBack);
      return;
    }
    // Only save: the learner stays, and completes the activity with the footer's button.
    setIsClosing(true);
    await save();
    setIsClosing(false);
  };

  const handlers: Record<string, () => void> = {
    korval_scromInit: () =>
      send(
        JSON.stringify({
          type: 'korval_studentData',
          data: model.getCurrentUsageAnalytics(),
          suppressLaunchScreen: props.isGoOneModule,
        }),
      ),
    korval_scromLaunched: () => {
      const tracker = leaving.tracker.current;
      if (!tracker?.neverResume) return;
      tracker.neverResume = false;
      tracker.resumeActualTime();
    },
    korval_scromClose: () => {
      later(() => void close(), CLOSE_DELAY);
    },
  };

  const handleMessage = (text: unknown) => {
    const statement = readStatement(text);
    if (!statement) return;
    if (Object.hasOwn(handlers, statement.type)) {
      handlers[statement.type]();
      return;
    }
    model.updatecurrentUsageAnalytics(statement);
    setIsDone(model.isUsageComplete());
    const isScoreUpdated = model.getScore() !== sentScore.current;
    if (!details.isComplete && model.isUsageComplete() && isScoreUpdated) void save();
  };

  return { ...completion, handleMessage, canComplete: completion.isComplete || isDone, isClosing };
}
