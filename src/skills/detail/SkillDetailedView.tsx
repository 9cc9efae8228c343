import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms, isolated } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles, EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { LearnerModule } from '../../models/module/LearnerModule';
import { moduleCountText } from '../../modules/cards/moduleCountText';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import { navigateToModuleDetailsView } from '../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../shell/registry';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppView, AppViewTypes } from '../../ui/AppView';
import { BottomBar } from '../../ui/BottomBar';
import { Column } from '../../ui/Column';
import { readingColumn } from '../../ui/columns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoad } from '../../ui/lists/useLoad';
import { AppImage } from '../../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { AppCollapsibleHeader } from '../AppCollapsibleHeader';
import { SkillModuleSections } from '../SkillModuleSections';
import { groupModules } from '../skillModules';
import { getModulesToExplore, getSkillDetailsById } from './requests';

/** Loads the skill and its modules; null if there is nothing to show. */
async function loadSkill(skillId: number) {
  const { skill, enrolledLearnerCount } = await getSkillDetailsById(skillId);
  if (!skill) return null;
  const modules = (await getModulesToExplore(skillId)).map((record) => new LearnerModule(record));
  return modules.length > 0
    ? { skill, enrolledLearnerCount: readNumber(enrolledLearnerCount, 0), modules }
    : null;
}

/** Groups modules by partner, and those without one by their type. */
function byProvider(modules: LearnerModule[]) {
  const kinds = LearnerModule.getModuleTypesAndNames();
  return groupModules(modules, (module) => {
    const kind = kinds.find(({ moduleType }) => moduleType === module.moduleType);
    return module.moocCourseProviderName || kind?.pluralTypeName || LearnerModule.getModuleTypeText(module);
  });
}

function EnrolledRow({ count }: { count: number }) {
  const { learnerIsText, learnerAreText } = CurrentLanguage.Language.module;
  return (
    <View style={styles.enrolled}>
      <AppImage
        source={ImageAssets.teamsUnfilledSVG}
        fontIcon
        renderOnlyIcon
        size={18}
        tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
      />
      <AppText>
        <AppText type={TextType.BOLD}>{count}</AppText>
        {` ${fillTerms(count === 1 ? learnerIsText : learnerAreText)}`}
      </AppText>
    </View>
  );
}

/** A skill that the learner can choose, opened from the list of skills to add. */
export function SkillDetailedView({ navigation, route }: ScreenProps<'SKILL_DETAILED_VIEW'>) {
  const {
    skillId = -1,
    isAlreadyEnrolled,
    isSelected,
    onSelect,
    isFromSkillListing,
  } = route.params?.skill ?? {};
  const load = useLoad({ key: ['skillToChoose', skillId], load: () => loadSkill(skillId) });
  const insets = useInsets();
  const sidePadding = useSidePadding();
  const { common, module: texts } = CurrentLanguage.Language;
  const goBack = () => navigation.goBack();
  const choose = () => {
    goBack();
    onSelect?.();
  };
  const choice = isSelected ? texts.deSelectThisSkillText : texts.selectThisSkillText;

  const showData = () => {
    const { skill, enrolledLearnerCount, modules } = load.data!;
    return (
      <>
        <AppCollapsibleHeader
          image={skill.imageUrl}
          title={skill.name}
          description={[isolated(skill.programName), moduleCountText(modules.length)]
            .filter(Boolean)
            .join(' | ')}
          headerLeft={<HeaderBack onPress={goBack} tint={CurrentTheme.Theme.WHITE} />}
        >
          <Column>
            <EnrolledRow count={enrolledLearnerCount} />
            <SkillModuleSections
              sections={byProvider(modules)}
              onSelectModule={(moduleData) =>
                navigateToModuleDetailsView({ moduleData, isFromSkillListing, navigationProps: navigation })
              }
              rowProps={() => ({ fromExplore: true })}
            />
          </Column>
        </AppCollapsibleHeader>
        <BottomBar isBare style={readingColumn}>
          <AppButton
            buttonNeutral
            type={ButtonTypes.SUCCESS}
            title={fillTerms(isAlreadyEnrolled ? texts.skillAlreadyAdded : choice)}
            textType={TextType.BOLD}
            disabled={Boolean(isAlreadyEnrolled)}
            onPress={choose}
            containerStyle={styles.button}
            testID="skill-choose"
          />
        </BottomBar>
      </>
    );
  };
  // These pages lack the picture header, which has the back button.
  const onPlainPage = (view: ReactNode) => (
    <View style={[styles.page, { paddingTop: insets.top }]}>
      <HeaderBack onPress={goBack} tint={CurrentTheme.Theme.NEUTRALCOLOR} />
      {view}
    </View>
  );
  const brokenView = () =>
    onPlainPage(
      <AppEmptyDataView
        showRetryButton
        onPressRetryButton={load.retry}
        icon={SvgAssets.pugVIEW}
        width={EMPTY_VIEW_SVG_WIDTH}
        height={EMPTY_VIEW_SVG_HEIGHT}
        text={common.emptyView.somethingIsBroken}
        textType={TextType.SEMIBOLD}
      />,
    );

  return (
    <AppView
      animate
      type={AppViewTypes.STACK_SCREEN}
      style={[styles.page, { paddingBottom: insets.bottom }, sidePadding]}
    >
      <StatusBarConfiguration translucent barStyle={load.data ? BarStyle.LIGHT : ''} isOnLight={!load.data} />
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() =>
          onPlainPage(
            <Column>
              <PlaceholderWidget
                widgetKey={PlaceholderWidgetKeys.COMPLETED_MODULES}
                numberOfItems={8}
                horizontal={false}
              />
            </Column>,
          )
        }
        showEmptyData={brokenView}
        showOfflineNotAvailableMessage={() =>
          onPlainPage(<LoadFailureView retry={load.retry} error={load.error} />)
        }
        showData={showData}
      />
    </AppView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  enrolled: {
    ...CommonStyles.shadowView,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingHorizontal: 12,
    marginBottom: 8,
    backgroundColor: Theme.WHITE,
  },
  button: { width: '100%', height: 50, borderRadius: 0 },
});
