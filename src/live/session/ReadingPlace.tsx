import { Component, type RefObject } from 'react';
import type { FlatList } from 'react-native';

interface ReadingPlaceProps {
  list: RefObject<FlatList | null>;
}

interface Place {
  row: HTMLElement;
  top: number;
}

/** In Safari, keeps what people read in place while rows are added above it. Other browsers do so by themselves. */
export class ReadingPlace extends Component<ReadingPlaceProps> {
  private getList = (): HTMLElement | undefined => this.props.list.current?.getScrollableNode();

  override getSnapshotBeforeUpdate(): Place | null {
    const list = this.getList();
    if (!list || CSS.supports('overflow-anchor', 'auto')) return null;
    const rows = [...(list.firstElementChild?.children ?? [])] as HTMLElement[];
    const row = rows.find(({ offsetTop, offsetHeight }) => offsetTop + offsetHeight > list.scrollTop);
    return row ? { row, top: row.offsetTop } : null;
  }

  override componentDidUpdate(_: unknown, __: unknown, before: Place | null) {
    const list = this.getList();
    if (list && before?.row.isConnected) list.scrollTop += before.row.offsetTop - before.top;
  }

  override render() {
    return null;
  }
}
