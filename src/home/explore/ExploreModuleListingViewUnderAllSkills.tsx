import { useMemo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { shuffle } from '../../core/lib/shuffle';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { CachedSkillHelper } from '../../models/CachedSkillHelper';
import type { Module } from '../../models/module/Module';
import { getAllProviders } from '../../models/module/requests';
import { toModule } from '../../modules/cards/toModule';
import { ExploreModuleListingUnderASkill } from '../../modules/lists/ExploreModuleListingUnderASkill';
import { ExploreModulesDataHelper } from '../../modules/lists/ExploreModulesDataHelper';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppView } from '../../ui/AppView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { LearningPartnersView } from './LearningPartnersView';

interface Row {
  key: string;
  modules: Module[];
  heading: string;
  skillName?: string;
}

interface Listing {
  recommended: Module[];
  trending: Module[];
}

async function loadListing(): Promise<Listing> {
  const trending = AppHelper.isTrendingModulesAvailable()
    ? ExploreModulesDataHelper.retrieveTrendingModules().then(({ modulesToExplore }) => modulesToExplore)
    : // Only fills the cache of skills, for the pages that the cards open. A failure doesn't matter here.
      CachedSkillHelper.getAllSkills().then(
        () => [],
        () => [],
      );
  const [records, modules] = await Promise.all([
    ExploreModulesDataHelper.retrieveRecommendedModules(),
    trending,
    getAllProviders().catch(() => []),
  ]);
  return { recommended: shuffle(records).map(toModule), trending: modules };
}

function rowsOf({ recommended, trending }: Listing): Row[] {
  const { explore, terms } = CurrentLanguage.Language;
  const rows = [
    { key: 'recommendation', modules: recommended, heading: fillTerms(explore.recommendedModulesText) },
  ];
  if (trending.length > 0)
    rows.push({ key: 'trending', modules: trending, heading: explore.trendingNowText });
  const bySkill = new Map<string, Module[]>();
  for (const module of recommended) {
    bySkill.set(module.skillName, [...(bySkill.get(module.skillName) ?? []), module]);
  }
  const heading = fillTerms(terms.modules);
  return [
    ...rows,
    ...[...bySkill].map(([skillName, modules]) => ({
      key: `skill-${skillName}`,
      modules,
      heading,
      skillName,
    })),
  ];
}

const AddSkillBar = ({ onPress }: { onPress?: () => void }) => {
  const { modulesUnderSelectedSkillText, addSkill } = CurrentLanguage.Language.explore;
  return (
    <View style={styles.bar}>
      <AppText type={TextType.SMEDIUM} numberOfLines={2} style={styles.barText}>
        {fillTerms(modulesUnderSelectedSkillText)}
      </AppText>
      <AppButton
        buttonNeutral
        title={fillTerms(addSkill)}
        textType={TextType.SBOLD}
        textStyle={styles.addText}
        containerStyle={styles.add}
        onPress={() => onPress?.()}
      />
    </View>
  );
};

interface ExploreListingProps {
  navigation: Navigation;
  onChangeSkills?: () => void;
  onModuleItemClicked?: () => void;
  onModuleItemClose?: () => void;
}

/** Modules to enrol in: from partners, recommended, trending, and by skill. */
export function ExploreModuleListingViewUnderAllSkills(props: ExploreListingProps) {
  const { navigation, onChangeSkills, onModuleItemClicked, onModuleItemClose } = props;
  const listing = useLoad({ key: ['exploreListing'], load: loadListing, isEmpty: () => false });
  const { canShowLearningPartners } = ApplicationSettingsHelper;
  const partners = useLoad({
    key: ['explorePartners'],
    load: () => ExploreModulesDataHelper.retrieveLearningPartnersOperation(AppHelper.getAppUser()),
    isEnabled: canShowLearningPartners,
  });

  const rows = useMemo(() => (listing.data ? rowsOf(listing.data) : []), [listing.data]);
  return (
    <DataFetchAndDisplayPattern
      {...listing}
      showFetchingMessage={() => (
        <LoadingMask text={CurrentLanguage.Language.explore.fetchingView.allSkillsFetchingText} />
      )}
      showData={() => (
        <AppView animate animation="fadeIn" duration={500} style={styles.page}>
          {AppHelper.isSkillLevelEnrollmentAvailable() && <AddSkillBar onPress={onChangeSkills} />}
          <List
            items={rows}
            keyExtractor={({ key }) => key}
            showsVerticalScrollIndicator={false}
            ListHeaderComponent={
              <LearningPartnersView
                learningPartners={partners.data ?? []}
                isLoading={canShowLearningPartners && partners.loadingState === LoadingState.FETCHING}
                navigation={navigation}
              />
            }
            renderItem={({ item: { modules, heading, skillName } }) => (
              <ExploreModuleListingUnderASkill
                modules={modules}
                updateModuleModel={false}
                listHeading={heading}
                skillName={skillName}
                showEnrollButton
                navigation={navigation}
                onModuleItemClicked={onModuleItemClicked}
                onModuleItemClose={onModuleItemClose}
                listContentContainer={styles.strip}
              />
            )}
          />
        </AppView>
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, width: '100%', backgroundColor: Theme.BACKGROUNDCOLOR },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    height: 70,
    paddingStart: 10,
    paddingEnd: 12,
    backgroundColor: Theme.PALEGREY,
  },
  barText: { flex: 1, marginEnd: 10, color: Theme.TEXTCOLORFIVE },
  add: {
    minWidth: 110,
    maxWidth: 200,
    borderWidth: 1,
    borderColor: Theme.EXPLORETAG,
    backgroundColor: Theme.TRANSPARENT,
    shadowOpacity: 0,
    elevation: 0,
  },
  addText: { color: Theme.TEXTCOLOR },
  strip: { paddingHorizontal: 3.5 },
});
