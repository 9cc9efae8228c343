import { useEffect, useRef, useState } from 'react';
import { AppEvents } from '../../../core/events/AppEvents';
import type { OpenActivity } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useCompletion } from '../../useCompletion';
import { useVisit } from '../../useVisit';
import type { InteractiveDetails } from '../requests';
import { ActivityInteractiveUsageAnalyticsModel } from './ActivityInteractiveUsageAnalyticsModel';
import { readStatement } from './readStatement';

export type PackageProps = ActivityPlayerProps & OpenActivity<InteractiveDetails>;

interface PackageOptions {
  /** The content runs in a browser, where its time is measured. */
  isOutside: boolean;
  send: (text: string) => void;
  onStart: () => void;
}

const CLOSE_DELAY = 1000;
const REFRESH_DELAY = 1500;

/** Answers packaged content, notes what it tells, and completes the activity with that. */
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
  /** Ahead of it while a save is under way. */
  const sentScore = useRef(savedScore.current);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const completion = useCompletion({
    player: props,
    open: props,
    isComplete: details.isComplete,
    cumulativeTimeSpent: details.cumulativeTimeSpent,
    isDone: () => model.isUsageComplete(),
    // The module player outlives this one.
    onCompleted: () => setTimeout(() => AppEvents.fire('refreshAfterScromActivityCompletion'), REFRESH_DELAY),
  });

  useVisit(props, {
    // Its saves never say where the module is from.
    isHostedModule: undefined,
    moduleId: undefined,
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
      // The next statement tries again.
      sentScore.current = savedScore.current;
    });

  const close = async () => {
    if (!isScrom || !model.isUsageComplete()) {
      leaving.leave(props.onBack);
      return;
    }
    // The learner stays, and completes it with the button at the foot.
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
      clearTimeout(timer.current);
      timer.current = setTimeout(() => void close(), CLOSE_DELAY);
    },
  };

  const hear = (text: unknown) => {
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

  return { ...completion, hear, canComplete: completion.isComplete || isDone, isClosing };
}
