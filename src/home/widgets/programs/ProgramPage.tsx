import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { containsText } from '../../../core/lib/containsText';
import { useHeaderSearch } from '../../../shell/navigation/headers/useHeaderSearch';
import { CardGrid } from '../../../ui/cards/CardGrid';
import { FailedCards, LoadingCards } from '../../../ui/cards/CardPlaceholders';
import { gridColumns } from '../../../ui/cards/gridColumns';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { openProgram } from './openProgram';
import { ProgramEmptyView } from './ProgramEmptyView';
import type { ProgramListViewProps } from './ProgramListView';
import { ProgramRowItem } from './ProgramRowItem';
import { reportPrograms } from './reportPrograms';
import { usePrograms } from './usePrograms';

/** All programs, with a search by name. */
export function ProgramPage(props: ProgramListViewProps) {
  const { navigation, logInfo } = props;
  const { common, module } = CurrentLanguage.Language;
  const { searchText } = useHeaderSearch(navigation, { placeholderText: fillTerms(module.searchProgram) });
  const load = usePrograms({ place: 'page', logInfo, onLoaded: reportPrograms(props) });
  const found = load.data?.filter(({ name }) => containsText(name, searchText)) ?? [];
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => <LoadingCards horizontal={false} />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal={false} retry={load.retry} />}
      showEmptyData={() => <ProgramEmptyView />}
      showData={() =>
        found.length > 0 ? (
          <CardGrid
            items={found}
            keyExtractor={({ programId }) => String(programId)}
            renderCard={(program) => (
              <ProgramRowItem
                program={program}
                showsScore={load.showsScores}
                onPress={() => openProgram(navigation, program)}
              />
            )}
            numberOfColumns={gridColumns()}
            isRefreshing={load.isRefreshing}
            refresh={load.refresh}
            containerStyle={props.listContainer}
          />
        ) : (
          <ProgramEmptyView text={common.noResultsFound} />
        )
      }
    />
  );
}
