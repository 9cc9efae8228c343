import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { nullIfGone } from '../../core/requests/nullIfGone';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { AdaptiveJourneyModule } from '../AdaptiveJourneyModule';
import { JourneyGoneView } from '../JourneyGoneView';
import { getLearningItems, getNextSkills, type LearningItemsReply } from '../requests';
import { JourneyFinishLineView } from '../timeline/JourneyFinishLineView';
import { JourneyModuleRowItem } from '../timeline/JourneyModuleRowItem';
import { JourneyTimelineConstants } from '../timeline/JourneyTimelineConstants';
import { useFailedLoad } from '../useFailedLoad';
import { AdaptiveJourneySkillRowItem } from './AdaptiveJourneySkillRowItem';
import { JourneyModuleGroupView } from './JourneyModuleGroupView';
import {
  AdaptiveJourneyCongratulationsView,
  AdaptiveJourneyExploreMoreSkillsTrigger,
  AdaptiveJourneyExploreSkillTriggerView,
} from './timelineEnd';

/** The modules and content items in the order of `learningItems`; those not listed there come last. */
function orderAdaptiveItems(reply: LearningItemsReply): AdaptiveJourneyModule[] {
  const items = [...readRecords(reply.modules), ...readRecords(reply.artifacts)].map(
    (record) => new AdaptiveJourneyModule(record),
  );
  const named = readRecords(reply.learningItems).map(({ id }) => String(id));
  const placeOf = ({ moduleId }: AdaptiveJourneyModule) => {
    const place = named.indexOf(String(moduleId));
    return place === -1 ? named.length : place;
  };
  return items.sort((first, second) => placeOf(first) - placeOf(second));
}

async function loadJourney(journeyId: number) {
  const skills = getNextSkills(journeyId);
  // If the journey is gone, this request fails too, and nobody awaits it.
  skills.catch(() => undefined);
  const reply = await nullIfGone(getLearningItems(journeyId));
  if (!reply) return null;
  return {
    reply,
    items: orderAdaptiveItems(reply),
    skills: readRecords<{ skillName: string }>(await skills),
  };
}

type Loaded = NonNullable<Awaited<ReturnType<typeof loadJourney>>>;

const isDone = ({ isComplete, completionPercentage }: AdaptiveJourneyModule) =>
  isComplete && completionPercentage === 100;

function Timeline({ journeyId, loaded }: { journeyId: number; loaded: Loaded }) {
  const navigation = useNavigation<Navigation>();
  const { reply, items, skills } = loaded;
  const completedPercentage = reply.completedPercentage ?? 0;
  const completedLearningHours = reply.completedLearningHours ?? 0;
  const targetLearningHours = reply.targetLearningHours ?? 0;
  // The reply for which the learner revealed the recommended skills: a reload hides them again.
  const [revealed, setRevealed] = useState<Loaded | null>(null);
  const canShowSkills = items.length === 0 || revealed === loaded;
  const isComplete = completedPercentage === 100;
  const hasMore = !isComplete || targetLearningHours > 0;
  const [first, ...others] = items;
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.timeline}>
      {hasMore && (
        <JourneyFinishLineView
          learningHours={completedLearningHours}
          completionPercentage={completedPercentage}
          moduleArtifactsLength={items.length}
          skillCount={skills.length}
        />
      )}
      {first && <JourneyModuleRowItem isFirst key={first.moduleId} item={first} />}
      {others.length > 0 && (
        <JourneyModuleGroupView groups={others} isAllModulesCompleted={others.every(isDone)} />
      )}
      {canShowSkills &&
        skills.map((skill, index) => (
          <AdaptiveJourneySkillRowItem
            key={skill.skillName}
            item={skill}
            journeyId={journeyId}
            index={index + 1}
            navigation={navigation}
          />
        ))}
      {!canShowSkills && !isComplete && (
        <AdaptiveJourneyExploreSkillTriggerView onPress={() => setRevealed(loaded)} />
      )}
      {isComplete && <AdaptiveJourneyCongratulationsView />}
      {hasMore && (
        <AdaptiveJourneyExploreMoreSkillsTrigger
          onPress={() =>
            navigateToScreen(navigation, RouteNames.ADAPTIVE_JOURNEY_MORE_SKILLS_INFO_VIEW, { journeyId })
          }
        />
      )}
    </ScrollView>
  );
}

/** A journey that follows the learner's skills: what there is to learn now, and which skills come next. */
export function AdaptiveJourneyListView({ journeyId }: { journeyId: number }) {
  const load = useLoad({
    key: ['adaptiveJourney', journeyId],
    load: () => (journeyId > 0 ? loadJourney(journeyId) : Promise.reject()),
  });
  useRefreshEvents(['refreshAdaptiveJourney'], load.refresh);
  useGone(load);
  useFailedLoad(load, CurrentLanguage.Language.adaptiveJourney.failedFetchingText);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      showEmptyData={() => <JourneyGoneView />}
      showData={() => <Timeline journeyId={journeyId} loaded={load.data!} />}
    />
  );
}

const styles = AppStyleSheet.create({
  timeline: {
    flexGrow: 1,
    paddingHorizontal: JourneyTimelineConstants.OVERALL_PADDING_HORIZONTAL,
    paddingTop: 16,
    paddingBottom: 20,
    backgroundColor: CurrentTheme.Theme.WHITE,
  },
});
