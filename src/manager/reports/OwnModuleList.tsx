import type { ReactElement } from 'react';
import { View } from 'react-native';
import { fillTerms } from '../../core/languages/fillTerms';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import type { useLoad } from '../../ui/lists/useLoad';

interface OwnModuleListProps {
  load: ReturnType<typeof useLoad<LearnerModule[]>>;
  emptyText: string;
  renderRow: (module: LearnerModule) => ReactElement;
  /** When this changes, the rows are drawn again. */
  extraData?: unknown;
}

/** The signed-in learner's modules, one below the other. */
export const OwnModuleList = ({ load, emptyText, renderRow, extraData }: OwnModuleListProps) => (
  <View style={styles.page}>
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} numberOfItems={8} horizontal={false} />
      )}
      showEmptyData={() => (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.moduleEmptyVIEW}
          width={60}
          height={60}
          textType={TextType.NORMAL}
          text={fillTerms(emptyText)}
        />
      )}
      showData={() => (
        <List
          items={load.data ?? []}
          extraData={extraData}
          keyExtractor={({ moduleId, moduleType }, index) => `${moduleId}-${moduleType}-${index}`}
          showsVerticalScrollIndicator={false}
          refresh={load.refresh}
          isRefreshing={load.isRefreshing}
          renderItem={({ item }) => renderRow(item)}
        />
      )}
    />
  </View>
);

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
