import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { TextInput } from 'react-native';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { fakeStack } from '../../../../test/fakeStack';
import type { AttachmentModal } from '../../../media/pickers/AttachmentModal';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { usePostAttachments } from './usePostAttachments';

let finishUpload: Parameters<typeof AttachmentModal>[0]['onProcessComplete'];
vi.mock('../../../media/pickers/AttachmentModal', () => ({
  AttachmentModal: ({ onProcessComplete }: Parameters<typeof AttachmentModal>[0]) => {
    finishUpload = onProcessComplete;
    return null;
  },
}));

const server = fakeServer();
const Attachments = () => usePostAttachments(new BuzzPostItem({})).view;

it('leaves the keyboard to somebody who writes on another screen when the upload ends', async () => {
  server.answer('updateAttachmentState', 'true');
  const { navigation } = fakeStack('CreateBuzzView');
  render(
    <>
      <NavigationContext value={navigation}>
        <Attachments />
      </NavigationContext>
      <TextInput testID="field" />
    </>,
  );
  act(() => navigation.push('CreateBuzzView'));
  const field = screen.getByTestId('field');
  act(() => field.focus());
  await act(async () => finishUpload({ attachmentId: 5 }));
  expect(document.activeElement).toBe(field);
});
