import { expect, it } from 'vitest';
import { CorpUser } from './CorpUser';
import { changeOwnUser } from './changeOwnUser';

it('keeps the old picture until the new one has an address', () => {
  const user = new CorpUser({ firstName: 'Mila', userImage: 'https://files.test/1.png' });
  changeOwnUser(user as any, { firstName: 'Milena', userImage: 'data:image/png;base64,AAAA' });
  expect(user).toMatchObject({ firstName: 'Milena', userImage: 'https://files.test/1.png' });
  changeOwnUser(user as any, { userImage: 'https://files.test/2.png' });
  expect(user.userImage).toBe('https://files.test/2.png');
});
