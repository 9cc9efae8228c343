import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AssessmentRequestSortKeys } from './AssessmentRequestSortKeys';
import { AssessmentRequestSortSheet } from './AssessmentRequestSortSheet';

it('applies the order that is ticked, not one that was cancelled', () => {
  const sheet = createRef<ModalBoxHandle>();
  const applySort = vi.fn();
  const { DESC } = AssessmentRequestSortKeys;
  render(
    <AssessmentRequestSortSheet ref={sheet} applied={DESC} applySort={applySort} clearSort={() => {}} />,
  );
  act(() => sheet.current!.open());
  fireEvent.click(screen.getByRole('checkbox', { checked: false }));
  fireEvent.click(screen.getByText('Cancel'));
  act(() => sheet.current!.open());
  fireEvent.click(screen.getByText('Apply'));
  expect(applySort.mock.calls).toEqual([[DESC]]);
});
