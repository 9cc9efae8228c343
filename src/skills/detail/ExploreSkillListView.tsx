import { useMemo, useReducer, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { usePageInsets } from '../../ui/bottomPadding';
import { gridColumns } from '../../ui/cards/gridColumns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { askBriefly } from '../askBriefly';
import type { ExplorableSkill } from '../ExplorableSkill';
import { ExploreSkillRowItem } from './ExploreSkillRowItem';
import { loadSkillGroups, type SkillGroup, skillsToEnrol } from './explorableSkills';
import type { OpenedSkill } from './feature';
import { addSkills, hasAllSkills } from './requests';
import { SkillLevelDialog } from './SkillLevelDialog';

interface ExploreSkillListViewProps extends ScreenProps<'SKILL_EXPLORE_VIEW'> {
  /** The skills can be looked at but not added. */
  enrollmentMode?: boolean;
}

/** One row of cards. A program may have hundreds of skills, so the list renders them row by row. */
interface SkillLine {
  /** The program's name, above the first row of its skills. */
  title?: string;
  skills: ExplorableSkill[];
  key: string;
}

const COLUMNS = gridColumns();

const toLines = ({ programName, skills }: SkillGroup): SkillLine[] =>
  Array.from({ length: Math.ceil(skills.length / COLUMNS) }, (_, line) => ({
    title: line === 0 ? `${programName} (${skills.length})` : undefined,
    skills: skills.slice(line * COLUMNS, (line + 1) * COLUMNS),
    key: `${programName} ${line}`,
  }));

type Step = 'choosing' | 'levels' | 'sending';

function titleOf(step: Step, enrollCount: number): string {
  const { common, explore } = CurrentLanguage.Language;
  if (step !== 'choosing') return explore.enrollingYouText;
  if (enrollCount === 0) return common.proceedText;
  const text = enrollCount === 1 ? explore.proceedWithSkill : explore.proceedWithMultipleSkills;
  return fillTerms(text, { enrollCount });
}

const EmptyView = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.moduleEmptyVIEW}
    width={EMPTY_VIEW_SVG_WIDTH}
    height={EMPTY_VIEW_SVG_HEIGHT}
    text={fillTerms(CurrentLanguage.Language.module.emptyView.noSkillsMapToLearn)}
    textType={TextType.NORMAL}
  />
);

/** The skills that learners can add. They choose some, then a starting level for each. */
export function ExploreSkillListView(props: ExploreSkillListViewProps) {
  const { navigation, route, enrollmentMode = false } = props;
  const { onUpdatingSkills, isNotSetAlreadySelectedSkill } = route.params ?? {};
  const load = useLoad({
    key: ['explorableSkills', enrollmentMode],
    load: () => loadSkillGroups({ enrollmentMode, isPreselected: !isNotSetAlreadySelectedSkill }),
  });
  const insets = usePageInsets();
  // Choosing a skill changes the `ExplorableSkill` itself, so React has to be told to render again.
  const [choice, redraw] = useReducer((count: number) => count + 1, 0);
  const [step, setStep] = useState<Step>('choosing');
  const [skillsToAdd, setSkillsToAdd] = useState<ExplorableSkill[]>([]);
  const chosen = skillsToEnrol(load.data ?? []);
  const lines = useMemo(() => (load.data ?? []).flatMap(toLines), [load.data]);

  const askForLevels = () => {
    setSkillsToAdd(chosen);
    setStep('levels');
  };
  const submit = async () => {
    setStep('sending');
    const isAdded = await addSkills(skillsToAdd).then(
      () => true,
      () => askBriefly(hasAllSkills(skillsToAdd)).catch(() => false),
    );
    if (!isAdded) {
      setStep('choosing');
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
      return;
    }
    closeOwnScreen(navigation);
    onUpdatingSkills?.();
    fireRefreshEvents('addedSkills');
  };
  const open = (skill: OpenedSkill) =>
    navigateToScreen(navigation, RouteNames.SKILL_DETAILED_VIEW, { skill });

  const drawLine = ({ item: { title, skills } }: { item: SkillLine }) => (
    <View>
      {title !== undefined && (
        <View style={styles.header}>
          <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
            {title}
          </AppText>
        </View>
      )}
      <View style={styles.grid}>
        {skills.map((skill) => (
          <View key={skill.skillId} style={styles.cell}>
            <ExploreSkillRowItem
              skillData={skill}
              selectable={!enrollmentMode}
              onSelectSkill={redraw}
              onSkillOpen={open}
            />
          </View>
        ))}
      </View>
    </View>
  );
  const showData = () => (
    <AnimatedView animation="slideInUp" duration={100} style={styles.page}>
      <List items={lines} keyExtractor={({ key }) => key} renderItem={drawLine} extraData={choice} />
      <BottomBar isBare>
        <AppButton
          buttonNeutral
          type={ButtonTypes.SUCCESS}
          title={titleOf(step, chosen.length)}
          textType={TextType.BOLD}
          disabled={step !== 'choosing' || chosen.length === 0}
          onPress={askForLevels}
          containerStyle={styles.button}
          testID="explore-skills-proceed"
        />
      </BottomBar>
      <SkillLevelDialog
        isOpen={step === 'levels'}
        skills={skillsToAdd}
        onClose={() => setStep((current) => (current === 'levels' ? 'choosing' : current))}
        onConfirm={() => void submit()}
      />
    </AnimatedView>
  );

  return (
    <View style={[styles.page, { paddingBottom: insets.bottom }]}>
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        retry={load.retry}
        showFetchingMessage={() => (
          <LoadingMask text={CurrentLanguage.Language.explore.fetchingView.skillFetchingText} />
        )}
        showEmptyData={() => <EmptyView />}
        showData={showData}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { minHeight: 30, justifyContent: 'center', paddingHorizontal: 12, marginTop: 8 },
  grid: { flexDirection: 'row', paddingHorizontal: 4.5 },
  cell: { width: `${100 / COLUMNS}%`, padding: 7.5 },
  button: { width: '100%', height: 46, borderRadius: 0 },
});
