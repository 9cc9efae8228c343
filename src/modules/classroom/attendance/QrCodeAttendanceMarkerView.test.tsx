import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { QrCodeAttendanceMarkerView } from './QrCodeAttendanceMarkerView';

vi.mock('../../../media/camera/BarCodeScanner', () => ({ BarCodeScanner: () => <p>camera</p> }));

it('notifies the page below when Back has closed the scanner', async () => {
  signInWith({});
  const scanner = createRef<ModalBoxHandle>();
  const onClose = vi.fn(() => scanner.current?.close());
  render(<QrCodeAttendanceMarkerView modalRef={scanner} onClose={onClose} onOpen={vi.fn()} />);
  act(() => scanner.current?.open());
  await screen.findByText('camera');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await waitFor(() => expect(screen.queryByText('camera')).toBeNull());
  expect(onClose).toHaveBeenCalledTimes(1);
});
