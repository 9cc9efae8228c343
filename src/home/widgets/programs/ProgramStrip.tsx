import { View } from 'react-native';
import { FailedCards, LoadingCards } from '../../../ui/cards/CardPlaceholders';
import { CardStrip } from '../../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../../ui/cards/widgetStripStyle';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { openProgram } from './openProgram';
import { ProgramEmptyView } from './ProgramEmptyView';
import type { ProgramListViewProps } from './ProgramListView';
import { ProgramRowItem } from './ProgramRowItem';
import { reportPrograms } from './reportPrograms';
import { usePrograms } from './usePrograms';

const MAX_IN_STRIP = 10;

/** The first programs, for the dashboard. */
export function ProgramStrip(props: ProgramListViewProps) {
  const { navigation, logInfo } = props;
  const load = usePrograms({ place: 'strip', logInfo, onLoaded: reportPrograms(props) });
  const programs = load.data?.slice(0, MAX_IN_STRIP) ?? [];
  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <LoadingCards horizontal />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={load.retry} />}
      showEmptyData={() => <ProgramEmptyView />}
      showData={() => (
        <View style={props.listContainer}>
          <CardStrip
            contentStyle={widgetStripStyle}
            onRendered={props.onRendered}
            cards={programs.map((program) => (
              <ProgramRowItem
                key={program.programId}
                horizontal
                program={program}
                showsScore={load.showsScores}
                onPress={() => openProgram(navigation, program)}
              />
            ))}
          />
        </View>
      )}
    />
  );
}
