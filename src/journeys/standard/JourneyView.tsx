import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import { nullIfGone } from '../../core/requests/nullIfGone';
import {
  replaceCurrentScreenWithHomeView,
  replaceCurrentScreenWithScreen,
} from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { Journey } from '../Journey';
import { EnrollmentType, Types } from '../journeyTypes';
import { getLearningItems } from '../requests';

/** Finds the journey that a link names, and gives way to the screen that shows it. */
export function JourneyView({ navigation, route }: ScreenProps<'JOURNEY_VIEW'>) {
  const { journeyId } = route.params ?? {};
  const load = useLoad({
    key: ['linkedJourney', journeyId],
    load: async () => new Journey(journeyId ? await nullIfGone(getLearningItems(journeyId)) : null),
  });

  const goOn = useEffectEvent((journey: Journey) => {
    const { common, journey: texts } = CurrentLanguage.Language;
    if (journey.isNew() || !parseJson(journey.journeyMetaData)?.isPublished) {
      AppAlert.show({
        message: fillTerms(texts.restrictedJourney),
        positiveText: common.okayText,
        onPositive: () => replaceCurrentScreenWithHomeView(navigation),
      });
    } else if (
      journey.enrollmentType !== EnrollmentType.NOT_ENROLLED ||
      journey.journeyType === Types.ADAPTIVE
    ) {
      replaceCurrentScreenWithScreen(navigation, RouteNames.JOURNEY_DETAILS_VIEW, {
        headerTitle: journey.name,
        journey,
        isDeepLinking: true,
      });
    } else {
      const elementsCount = journey.learningItems.length;
      replaceCurrentScreenWithScreen(navigation, RouteNames.SELF_ENROLABLE_JOURNEY_ELEMENTS, {
        journey: { item: { ...journey, journeyName: journey.name, elementsCount } },
        isDeepLinking: true,
      });
    }
  });
  // `goOn` replaces the screen in front: wait until that is this one.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (load.data && isFocused) goOn(load.data);
  }, [load.data, isFocused]);

  return <DataFetchAndDisplayPattern {...load} showData={() => <LoadingMask />} />;
}
