import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { DrawerNavigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { GenerateAutomationId } from '../../ui/automation';
import { loadable } from '../loadable';
import type { DrawerEntry } from '../registry';
import { useLazyBox } from '../useLazyBox';
import { DrawerRow } from './DrawerRow';
import { openHomeScreen } from './openHomeScreen';

interface DrawerEntryRowProps {
  entry: DrawerEntry;
  navigation: DrawerNavigation;
  generateAutomationId?: GenerateAutomationId;
}

/** A menu entry of a feature: it opens a screen or a box, or runs its own `onPress`. */
export function DrawerEntryRow({ entry, navigation, generateAutomationId }: DrawerEntryRowProps) {
  const load = 'popup' in entry ? entry.popup : undefined;
  const box = useLazyBox(load);
  const Popup = load && loadable<any>(load, { isQuiet: true });

  const title = fillTerms(entry.title(CurrentLanguage.Language));
  const press = () => {
    if ('widget' in entry && ApplicationSettingsHelper.isDashboardView) {
      openHomeScreen(navigation, ['MAXED_SINGLE_WIDGET_VIEW'], { key: entry.widget, title });
    } else if ('path' in entry) openHomeScreen(navigation, entry.path, entry.params);
    else {
      navigation.closeDrawer();
      if ('onPress' in entry) entry.onPress();
      else box.open();
    }
  };
  return (
    <>
      <DrawerRow
        title={title}
        onPress={press}
        uniqueId={entry.uniqueId}
        generateAutomationId={entry.uniqueId ? generateAutomationId : undefined}
        testID={entry.uniqueId ? undefined : `drawer-${entry.key}`}
      />
      {Popup && box.isNeeded && (
        <Popup forwardedRef={box.ref} onClose={box.close} navigation={navigation.getParent()} />
      )}
    </>
  );
}
