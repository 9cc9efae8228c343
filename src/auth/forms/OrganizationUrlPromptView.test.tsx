import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { OrganizationUrlPromptView } from './OrganizationUrlPromptView';

const server = fakeServer();

it.each([
  [400, /address didn’t work/],
  [503, /isn’t available/],
])('when the look-up of an address fails with %i, people read %s', async (status, text) => {
  server.refuse('realmdiscovery', status);
  render(<OrganizationUrlPromptView isReviewVersion={false} />);
  fireEvent.change(screen.getByTestId('organization-url'), { target: { value: 'learn.example' } });
  await act(async () => fireEvent.click(screen.getByTestId('organization-url-submit')));
  expect(server.showSnackbar.mock.lastCall?.[0].text).toMatch(text);
});
