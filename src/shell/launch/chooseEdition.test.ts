import { beforeEach, expect, test, vi } from 'vitest';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { links } from '../../platform/links';
import { chooseEdition } from './chooseEdition';

const { keys } = StorageHelper;
const aurora = { ENV: 'aurora', WEBURL: 'https://aurora.example/' };
const switchLink = () => `korval://appswitch/${AppSwitchDataHelper.encodeAppSwitchPayload(aurora)}`;

const answer = (body: unknown) =>
  vi.spyOn(httpClient, 'request').mockResolvedValue({ ok: true, json: () => body } as any);

async function start(link: string | null = null) {
  vi.spyOn(links, 'getLaunchUrl').mockResolvedValue(link);
  const initialUrl = await chooseEdition();
  return { initialUrl, isSwitched: AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp() };
}

beforeEach(async () => {
  localStorage.clear();
  await AppSwitchDataHelper.setAppSwitchStatus(false);
  localStorage.clear();
});

test('a link installs an edition at the first start, and the edition stays when nobody answers later', async () => {
  const request = answer({ toplogo: 'a.png' });
  expect(await start(switchLink())).toEqual({ initialUrl: null, isSwitched: true });
  request.mockRejectedValue(new Error('no network'));
  expect(await start('https://aurora.example/journey/5')).toEqual({
    initialUrl: 'https://aurora.example/journey/5',
    isSwitched: true,
  });
  expect(AppSwitchDataHelper.getWhiteLabelAppConfig()).toEqual(aurora);
});

test('an organisation that the service does not know has no logo, which stops nothing', async () => {
  answer(null);
  await start(switchLink());
  expect(AppSwitchDataHelper.getClientLogoConfig().toplogo).toBeUndefined();
});

test.each([
  ['nobody answers for the link', async () => switchLink()],
  ['the link cannot be read', async () => 'korval://appswitch/broken'],
])('starts as its own edition when %s', async (_, linkOf) => {
  vi.spyOn(httpClient, 'request').mockRejectedValue(new Error('no network'));
  expect(await start(await linkOf())).toEqual({ initialUrl: null, isSwitched: false });
  expect(await StorageHelper.getItemPromise(keys.keyAppLoadedInDefaultFlow)).toBe(true);
});

test('a storage that cannot be read is left alone', async () => {
  localStorage.setItem(`@KorvalEN:${keys.keyIsSwitchedFromWhiteLabelApp}`, 'broken');
  expect((await start()).isSwitched).toBe(false);
  expect(localStorage.getItem(`@KorvalEN:${keys.keyIsSwitchedFromWhiteLabelApp}`)).toBe('broken');
});
