import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { logFailure } from '../../models/logFailure';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { RecommendedModulesHelper } from '../../models/recommendations/RecommendedModulesHelper';
import type { ScreenProps } from '../../shell/registry';
import type { ParamsOf } from '../../shell/routes';
import { AppText, TextType } from '../../ui/AppText';
import { HasBottomPadding } from '../../ui/bottomPadding';
import { Column } from '../../ui/Column';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadingState } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { scrollsFromBeside } from '../../ui/scrollsFromBeside';
import { hasLargeTexts } from '../../ui/textScale';
import { useBackPress } from '../../ui/useBackPress';
import { useSidePadding } from '../../ui/useSidePadding';
import { AppShareView } from '../AppShareView';
import { drawEnrolArea } from './EnrolArea';
import { ModuleDetailedTabsNavigator } from './ModuleDetailedTabsNavigator';
import { ModuleDetailsViewContext } from './ModuleDetailsViewContext';
import { ModuleHeaderCard } from './ModuleHeaderCard';
import { ModulePurchase } from './ModulePurchase';
import { useModulePage } from './useModulePage';
import { useModuleVersions } from './useModuleVersions';
import { useShare } from './useShare';

type Followed = Record<'viewSource' | 'categoryId', string> & { moduleId: number | string };

/** Logs that the learner followed a link to a recommended module, and where it was shown. */
function logClick({ moduleId, viewSource, categoryId }: Followed) {
  RecommendedModulesHelper.logEvent({
    action: 'clicked',
    viewSource,
    itemType: 'module',
    itemId: moduleId,
    category: RecommendedModulesHelper.getCategoryNameForLogging(Number(categoryId)),
  }).catch((failure) => logFailure('ModuleDetailsView', failure));
}

function GlevoNotice({ module }: { module: LearnerModule }) {
  const { UDEMY } = LearningPartnerTables.ProviderNames;
  if (!AppHelper.isGlevo() || module.moocCourseProviderName !== UDEMY) return null;
  return (
    <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.notice}>
      {fillTerms(CurrentLanguage.Language.module.moduleAddedInGlevoMessage)}
    </AppText>
  );
}

/** The page about a module, before and after the learner has enrolled in it. */
export function ModuleDetailsView({ navigation, route }: ScreenProps<'MODULE_DETAILS_VIEW'>) {
  const page = useModulePage({ navigation, route });
  const { details, context, givenModule, reload } = page;
  const params: Partial<ParamsOf<'MODULE_DETAILS_VIEW'>> = route.params ?? {};
  const isFromSearch = Boolean(params.isFromSearch);
  const versions = useModuleVersions({
    moduleId: givenModule.moduleId,
    isFromSearch,
    showVersion: page.showVersion,
  });
  const { sheet, shareConfig } = useShare(details?.module, navigation);
  const { width, height } = useWindowDimensions();
  const isWide = width > height && width >= 560;
  const sidePadding = useSidePadding();
  const isClear = useContext(HasBottomPadding);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each opening
  useEffect(() => {
    const { moduleId, viewSource, categoryId } = givenModule;
    if (params.isDeepLinking && moduleId && viewSource && categoryId) {
      logClick({ moduleId, viewSource, categoryId });
    }
  }, []);
  useBackPress(() => {
    page.leave();
    return true;
  }, useIsFocused());

  if (!details || !context) {
    return (
      <View style={styles.page}>
        <StatusBarConfiguration />
        <DataFetchAndDisplayPattern {...page} showData={() => null} />
      </View>
    );
  }
  const { module } = details;
  const enrolArea =
    !params.isFromAddSkill &&
    drawEnrolArea({
      module,
      enrollStatus: context.enrollStatus,
      isBusy: page.isBusy,
      openBatch: page.openBatch,
      isFromSkillListing: Boolean(params.isFromSkillListing),
      versions,
      navigation,
      onPress: page.pressEnroll,
    });
  return (
    <View style={[styles.page, isWide && styles.sideBySide, sidePadding]}>
      <StatusBarConfiguration />
      <View style={isWide ? styles.aside : styles.above}>
        <ScrollView style={styles.card} alwaysBounceVertical={false}>
          <ModuleHeaderCard
            module={module}
            versions={versions}
            isFromSearch={isFromSearch}
            languagesCount={page.languagesCount}
            reload={reload}
          />
          <GlevoNotice module={module} />
        </ScrollView>
        {/* While another version loads, the button would still act on the previous one. */}
        {isWide && page.loadingState === LoadingState.FETCHED_AND_AVAILABLE && enrolArea}
      </View>
      <View {...scrollsFromBeside} style={styles.body}>
        <DataFetchAndDisplayPattern
          {...page}
          showFetchingMessage={() => (
            <LoadingMask text={CurrentLanguage.Language.module.fetchingModuleDetails} />
          )}
          showData={() => (
            <>
              <ModuleDetailsViewContext.Provider value={context}>
                <HasBottomPadding value={isClear || (!isWide && Boolean(enrolArea))}>
                  <Column style={styles.body}>
                    <ModuleDetailedTabsNavigator
                      handle={page.tabs}
                      moduleData={module}
                      initialRouteName={page.getInitialRouteName()}
                    />
                  </Column>
                </HasBottomPadding>
              </ModuleDetailsViewContext.Provider>
              {!isWide && enrolArea}
            </>
          )}
        />
      </View>
      {page.isPriced && (
        <ModulePurchase
          forwardedRef={page.costModal}
          module={module}
          navigation={navigation}
          onBuy={page.buyViaWallet}
        />
      )}
      {ApplicationSettingsHelper.enableShareUrl && shareConfig && (
        <AppShareView
          key={module.moduleId}
          forwardedRef={sheet}
          navigation={navigation}
          shareConfig={shareConfig}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  sideBySide: { flexDirection: 'row' },
  aside: { width: '38%', maxWidth: 420, backgroundColor: Theme.WHITE },
  // A long name scrolls, so that the tabs and the button below them keep their room.
  above: { maxHeight: hasLargeTexts() ? '35%' : '50%' },
  card: { flexGrow: 0, backgroundColor: Theme.WHITE },
  body: { flex: 1 },
  notice: { padding: 12, textAlign: 'center', color: Theme.TEXTCOLORTWO, backgroundColor: Theme.WHITE },
});
