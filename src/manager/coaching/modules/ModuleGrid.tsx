import { StyleSheet } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { gridColumns } from '../../../ui/cards/gridColumns';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { List, type ListProps } from '../../../ui/lists/List';
import { isContentItem, moduleIdOf, type PickedModule } from './pickedModules';

/** Cards of modules for a coaching, side by side. */
export const ModuleGrid = (props: Omit<ListProps<PickedModule>, 'keyExtractor'>) => (
  <List
    {...props}
    keyExtractor={(entry) => String(moduleIdOf(entry))}
    numColumns={gridColumns()}
    keyboardDismissMode="on-drag"
    // Cards of the older search have margins of their own.
    contentContainerStyle={props.items.some(isContentItem) ? styles.cards : styles.wideCards}
  />
);

export const NoModuleFound = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.emptySearchRevamp}
    width={40}
    height={40}
    text={fillTerms(CurrentLanguage.Language.common.emptyView.noResultFound)}
    descriptionText={CurrentLanguage.Language.learningContent.searchAnotherWord}
  />
);

const wideCards = { paddingTop: 6, paddingBottom: 72 };
const styles = StyleSheet.create({ wideCards, cards: { ...wideCards, paddingHorizontal: 6 } });
