import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { SnackbarHost } from '../../ui/dialogs/SnackbarHost';
import { PageInView } from '../../ui/useInView';
import { ActivityFooter } from './ActivityFooter';

const page = (isInView: boolean, isShown: boolean) => (
  <>
    <PageInView value={isInView}>
      <ActivityFooter
        show={isShown}
        currentActivityIndex={0}
        totalNoOfActivities={1}
        isGoBackToListing={false}
      />
    </PageInView>
    <SnackbarHost />
  </>
);
const roomBelow = () =>
  Number.parseFloat((screen.getByTestId('snackbar').parentElement as HTMLElement).style.paddingBottom);

it('keeps lasting notices above the footer while it is visible, and lets people close them', async () => {
  signInWith({});
  const atFoot = new DOMRect(0, window.innerHeight - 58, 390, 58);
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(atFoot);
  Snackbar.show({
    text: 'Offline',
    duration: 'indefinite',
    action: { text: 'Go', onPress: () => undefined },
  });
  const { rerender } = render(page(true, false));
  const usual = roomBelow();
  rerender(page(true, true));
  expect(roomBelow()).toBeGreaterThan(usual + 48);
  rerender(page(false, true));
  expect(roomBelow()).toBe(usual);
  fireEvent.click(screen.getByTestId('snackbar-dismiss'));
  expect(screen.queryByText('Offline')).toBeNull();
});
