import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { DashboardCollapsibleView } from './DashboardCollapsibleView';

it('opens the scanner with its close button below the status bar', async () => {
  const appEntitlements = { shouldShowQrScannerInDashboard: true };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } });
  render(
    <SafeAreaInsetsContext.Provider value={{ top: 47, bottom: 34, left: 0, right: 0 }}>
      <DashboardCollapsibleView
        widgetsToRender={[]}
        renderDashboardWidget={() => null}
        isFocused
        navigation={fakeNavigation()}
        route={{}}
      />
    </SafeAreaInsetsContext.Provider>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Scan QR code' }));
  const close = await screen.findByRole('button', { name: 'Close' });
  expect(Number.parseInt(getComputedStyle(close).top, 10)).toBeGreaterThanOrEqual(47);
});
