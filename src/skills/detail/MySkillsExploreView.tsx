import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { hasArtifactResults } from '../../search/canSearchArtifacts';
import { ExploreSearchNavigator } from '../../search/ExploreSearchNavigator';
import { SearchBarInputView } from '../../search/SearchBarInputView';
import { SearchContext } from '../../search/SearchContext';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import type { ScreenProps } from '../../shell/registry';
import { ClearPage } from '../../ui/bottomPadding';
import { CommonHelper } from '../../ui/CommonHelper';
import { NewSearchFilterKeys } from '../../ui/filters/filterKeys';
import { AppImage } from '../../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useInsets } from '../../ui/useInsets';

/** Searches the modules and content items of one skill; without a search text, lists all of them. */
export function MySkillsExploreView({ navigation, route }: ScreenProps<'MY_SKILLS_EXPLORE_VIEW'>) {
  const { skillId = 0, searchText: initialText = '' } = route.params ?? {};
  const [searchText, setSearchText] = useState('');
  const { top, bottom } = useInsets();
  const context = useMemo(
    () => ({
      searchText,
      canShowActivityName: true,
      canShowSkillName: true,
      skillId,
      newSearchParam: {
        filters: CommonHelper.createFilterParameter(NewSearchFilterKeys.SKILL_ID, `cs-${skillId}`),
        searchParam: searchText,
      },
      shouldShowAll: true,
      isVerticalList: true,
    }),
    [searchText, skillId],
  );
  const { Theme } = CurrentTheme;
  return (
    <ClearPage style={[styles.page, { paddingBottom: bottom }]}>
      {/* Android keeps the black background of the skill's page. */}
      {PlatformHelper.isiOS() && <StatusBarConfiguration barStyle={BarStyle.DARK} />}
      <View style={[styles.header, CommonStyles.shadowView, { height: 54 + top, paddingTop: top }]}>
        <HeaderBack onPress={() => navigation.goBack()} tint={Theme.NEUTRALCOLOR} />
        <View style={styles.box}>
          <AppImage
            source={ImageAssets.searchSVG}
            fontIcon
            renderOnlyIcon
            size={18}
            tintColor={Theme.GREY19}
          />
          <SearchBarInputView
            placeholderText={CurrentLanguage.Language.peopleAnalytics.searchPlaceholder}
            defaultValue={initialText}
            focusOnMount={false}
            isAutoTriggerSearch={false}
            returnKeyType="search"
            onSubmit={setSearchText}
            onClear={() => setSearchText('')}
            containerStyle={styles.field}
          />
        </View>
      </View>
      <SearchContext value={context}>
        <ExploreSearchNavigator
          key={searchText}
          isNewSearchEnabled
          hideHeading={ApplicationSettingsHelper.isLumettaSearchEnabled}
          isVerticalList
          canShowArtifacts={hasArtifactResults(searchText)}
        />
      </SearchContext>
    </ClearPage>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { flexDirection: 'row', alignItems: 'center', backgroundColor: Theme.WHITE },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    width: '85%',
    height: 40,
    marginEnd: 12,
    paddingStart: 12,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: Theme.BORDER,
  },
  field: { flex: 1 },
});
