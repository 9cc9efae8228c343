import { type ReactElement, useMemo } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Module } from '../../models/module/Module';
import { gridColumns } from '../../ui/cards/gridColumns';
import { List } from '../../ui/lists/List';

interface ModuleCardGridProps {
  modules: Module[];
  renderItem: (module: Module) => ReactElement;
  contentContainerStyle?: StyleProp<ViewStyle>;
  onEndReached?: () => void;
}

type Cell = { module: Module; key: string };

/** A list may contain a module twice, so the key also counts its appearances. */
function toCells(modules: Module[]): Cell[] {
  const times = new Map<number, number>();
  return modules.map((module) => {
    const time = (times.get(module.moduleId) ?? 0) + 1;
    times.set(module.moduleId, time);
    return { module, key: `${module.moduleId}-${time}` };
  });
}

export function ModuleCardGrid(props: ModuleCardGridProps) {
  const { modules, renderItem, contentContainerStyle, onEndReached } = props;
  const cells = useMemo(() => toCells(modules), [modules]);
  return (
    <List
      items={cells}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => renderItem(item.module)}
      numColumns={gridColumns()}
      nestedScrollEnabled
      keyboardDismissMode="on-drag"
      loadNextPage={onEndReached}
      onEndReachedThreshold={0.5}
      contentContainerStyle={StyleSheet.flatten([styles.content, contentContainerStyle])}
    />
  );
}

const styles = StyleSheet.create({ content: { paddingBottom: 60 } });
