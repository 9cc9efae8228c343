import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { containsText } from '../../../core/lib/containsText';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { useHeaderSearch } from '../../../shell/navigation/headers/useHeaderSearch';
import type { ScreenProps } from '../../../shell/registry';
import { useBottomPadding } from '../../../ui/bottomPadding';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { FloatingAppButton } from '../../../ui/FloatingAppButton';
import { ModuleGrid, NoModuleFound } from './ModuleGrid';
import { ModuleToPick } from './ModuleToPick';
import { openModuleSelection } from './openModuleSelection';
import { type PickedModule, without } from './pickedModules';

/** The modules of a coaching, to look at or, with `canEdit` and `canAdd`, to change. */
export function PreviewOrAddSelectedModulesView({
  navigation,
  route,
}: ScreenProps<'PREVIEW_OR_ADD_SELECTED_MODULES_VIEW'>) {
  const {
    modules: given = [],
    canEdit = false,
    canAdd = false,
    setModules,
    headerTitle,
  } = route.params ?? {};
  const [modules, setShown] = useState<PickedModule[]>(given);
  const { searchText } = useHeaderSearch(navigation, {
    title: headerTitle,
    placeholderText: fillTerms(CurrentLanguage.Language.module.searchModule),
  });
  const room = useBottomPadding();

  const change = (changed: PickedModule[]) => {
    setShown(changed);
    setModules?.(changed);
  };
  const remove = (entry: PickedModule) => {
    const left = without(modules, entry);
    change(left);
    if (left.length === 0) navigation.goBack();
  };
  const shown = modules.filter(({ name }) => containsText(name, searchText));
  const listing = () => {
    if (modules.length === 0) {
      return (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.moduleEmptyVIEW}
          width={40}
          height={40}
          text={fillTerms(CurrentLanguage.Language.coach.noModules)}
        />
      );
    }
    if (shown.length === 0) return <NoModuleFound />;
    return (
      <ModuleGrid
        items={shown}
        renderItem={({ item }) => (
          <ModuleToPick
            entry={item}
            navigation={navigation}
            isPreview
            onPress={canEdit ? () => remove(item) : undefined}
          />
        )}
      />
    );
  };
  return (
    <View style={styles.screen}>
      {listing()}
      {canAdd && (
        <FloatingAppButton
          fontIcon
          source={ImageAssets.addSVG}
          size={22}
          tintColor={CurrentTheme.Theme.WHITE}
          accessibilityLabel={fillTerms(CurrentLanguage.Language.coach.creation.addModule)}
          testID="modules-add-more"
          onPress={() => openModuleSelection(navigation, modules, change)}
          containerStyle={{ bottom: 10 + room }}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
