import { expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { session } from '../core/session/session';
import { getUserByEmail } from './userDirectory';

const server = fakeServer();

it('a late answer about a Google account leaves the session of who has signed in by a link meanwhile', async () => {
  session.storeUserToken('');
  server.answer('', () => {
    session.storeUserToken('of the link');
    return { userName: 'mila' };
  });
  await getUserByEmail('mila@nordwind.example');
  expect([session.getServerUrl(), session.retrieveUserToken()]).toEqual(['https://api.test/', 'of the link']);
});
