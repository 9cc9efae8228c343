import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';

export const LogPlaceholder = () => (
  <PlaceholderWidget
    widgetKey={PlaceholderWidgetKeys.LEADER_BOARD_LOGS}
    numberOfItems={12}
    horizontal={false}
  />
);
