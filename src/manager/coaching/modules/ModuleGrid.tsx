import { StyleSheet } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../../core/languages/inOwnTerms';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { gridColumns } from '../../../modules/cards/cardSizes';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { List, type ListProps } from '../../../ui/lists/List';
import { moduleIdOf, type PickedModule } from './pickedModules';

/** Cards of modules for a coaching, side by side. */
export const ModuleGrid = (props: Omit<ListProps<PickedModule>, 'keyExtractor'>) => (
  <List
    {...props}
    keyExtractor={(entry) => String(moduleIdOf(entry))}
    numColumns={gridColumns()}
    keyboardDismissMode="on-drag"
    contentContainerStyle={styles.cards}
  />
);

export const NoModuleFound = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.emptySearchRevamp}
    width={40}
    height={40}
    text={inOwnTerms(CurrentLanguage.Language.common.emptyView.noResultFound)}
    descriptionText={CurrentLanguage.Language.learningContent.searchAnotherWord}
  />
);

const styles = StyleSheet.create({ cards: { paddingHorizontal: 6, paddingTop: 6, paddingBottom: 72 } });
