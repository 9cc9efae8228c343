import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecords } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { getNextLearning, getSkillProgress } from '../requests';
import { useFailedLoad } from '../useFailedLoad';
import { AdaptiveJourneySkillInfoView } from './AdaptiveJourneySkillInfoView';
import { AdaptiveJourneyMandatoryListView, AdaptiveJourneyRecommendedListView } from './SkillLearning';

/** The records for a list of ids, in its order. If two share an id, the content item wins over the module. */
export function findLearning(entries: unknown, reply: Record<string, any>): LearnerModule[] {
  const modules = readRecords(reply.modules);
  const items = readRecords(reply.artifacts);
  return readRecords(entries).flatMap(({ id }) => {
    const item = items.find((record) => String(record.id) === String(id));
    if (item) return new ArtifactModule(item);
    const module = modules.find(({ moduleId }) => String(moduleId) === String(id));
    return module ? new LearnerModule(module) : [];
  });
}

async function loadSkill(journeyId: number, skillId: number) {
  const [learning, progress] = await Promise.all([
    getNextLearning(journeyId, skillId),
    getSkillProgress(journeyId, skillId),
  ]);
  return {
    progress,
    mandatory: findLearning(learning.mandatoryLearning, learning),
    recommended: findLearning(learning.recommendations, learning),
  };
}

/** One skill of an adaptive journey: how far the learner is, and what there is to learn for it. */
export function AdaptiveSkillJourneyFullScreenView({
  navigation,
  route,
}: ScreenProps<'ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW'>) {
  const { skill, journeyId = 0 } = route.params ?? {};
  const skillId = skill?.skillId ?? 0;
  const load = useLoad({
    key: ['journeySkill', journeyId, skillId],
    load: () => (journeyId > 0 && skillId ? loadSkill(journeyId, skillId) : Promise.reject()),
  });
  useRefreshEvents(['refreshAdaptiveJourney'], load.refresh);
  const { adaptiveJourney, module } = CurrentLanguage.Language;
  useFailedLoad(load, adaptiveJourney.failedFetchingRecommendedLearningItems);

  const show = ({ progress, mandatory, recommended }: NonNullable<typeof load.data>) => (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.text}>
        {module.yourProgress}
      </AppText>
      <AppText type={TextType.SNORMAL} style={[styles.text, styles.hint]}>
        {fillTerms(adaptiveJourney.skillInfo)}
      </AppText>
      <AdaptiveJourneySkillInfoView skillInfo={progress} />
      {mandatory.length > 0 && (
        <AdaptiveJourneyMandatoryListView modules={mandatory} navigation={navigation} />
      )}
      {recommended.length > 0 && (
        <AdaptiveJourneyRecommendedListView
          modules={recommended}
          navigation={navigation}
          skillName={skill?.skillName ?? ''}
          skillId={skillId}
        />
      )}
    </ScrollView>
  );
  return <DataFetchAndDisplayPattern {...load} showData={() => show(load.data!)} />;
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  content: { paddingVertical: 16 },
  text: { paddingHorizontal: 16, color: Theme.TEXTCOLOR },
  hint: { marginTop: 4, marginBottom: 12 },
});
