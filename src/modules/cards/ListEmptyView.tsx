import { TextType } from '../../ui/AppText';
import { AppEmptyDataView, type AppEmptyDataViewProps } from '../../ui/EmptyDataView';

/** Says in place of a list that there is nothing in it, under a small picture. */
export const ListEmptyView = (props: Pick<AppEmptyDataViewProps, 'icon' | 'text' | 'ctrStyle'>) => (
  <AppEmptyDataView isSVG width={40} height={40} textType={TextType.NORMAL} {...props} />
);
