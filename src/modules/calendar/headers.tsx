import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { HeaderIcon } from '../../shell/navigation/headers/HeaderIcon';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';

export const calendarHeader = stackHeader({
  text: ({ calendar }) => calendar.title,
  right: ({ route }) => {
    const { currentView, views, handleSwitch } = route.params ?? {};
    const isList = Boolean(views) && currentView === views.LIST_VIEW;
    const { header } = CurrentLanguage.Language;
    return (
      <HeaderIcon
        icon={isList ? ImageAssets.calendarView : ImageAssets.listView}
        label={isList ? header.calendarView : header.listView}
        testID="header-switch-view"
        onPress={handleSwitch}
      />
    );
  },
});
