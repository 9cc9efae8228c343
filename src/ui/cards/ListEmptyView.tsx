import { TextType } from '../AppText';
import { AppEmptyDataView, type AppEmptyDataViewProps } from '../EmptyDataView';

/** Shown in place of an empty list: a text under a small picture. */
export const ListEmptyView = (props: Pick<AppEmptyDataViewProps, 'icon' | 'text' | 'ctrStyle'>) => (
  <AppEmptyDataView isSVG width={40} height={40} textType={TextType.NORMAL} {...props} />
);
