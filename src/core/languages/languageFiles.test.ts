import { beforeEach, expect, test } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../AppHelper';
import { CurrentLanguage } from './CurrentLanguage';
import { BlobUtil, changeCurrentLanguage, fetchLanguage, updateLanguage } from './languageFiles';

let store: Record<string, unknown> = {};
const server = fakeServer();

beforeEach(() => {
  store = {};
  CurrentLanguage.languageKey = 'en';
  CurrentLanguage.languagesJson = { en: CurrentLanguage.localLanguageFile };
  signInWith({}, { dbPointer: 'Acme' });
  AppHelper.storeUserToken('token');
  server.answer('', ({ url }) => {
    const path = url.split('?')[0].split('/language/')[1] ?? '';
    if (!(path in store)) return new Response('{"common":{"okayText":"Not found"}}', { status: 404 });
    return store[path] as object;
  });
});

const publish = (set: string, language: string, version: number, okayText: string) => {
  store[`${set}/manifest.json`] = { [language]: { dir: language, version } };
  store[`${set}/${language}/${version}.json`] = { common: { okayText } };
};

const okay = () => CurrentLanguage.Language.common.okayText;
const english = CurrentLanguage.localLanguageFile.common.okayText;

test('client texts win over common ones, and each version of a file is loaded once', async () => {
  publish('common', 'fr', 1, 'Bien');
  publish('clients/Acme', 'fr', 1, 'D’accord');
  await changeCurrentLanguage('fr');
  expect(okay()).toBe('D’accord');
  expect(server.sent).toHaveLength(4);

  await fetchLanguage();
  expect(okay()).toBe('D’accord');
  expect(server.sent).toHaveLength(6);

  publish('clients/Acme', 'fr', 2, 'OK');
  await fetchLanguage();
  expect(okay()).toBe('OK');
  expect(CurrentLanguage.localLanguageFile.common.okayText).toBe(english);
});

test('without a connection the stored texts stay, but never those of another organisation or language', async () => {
  publish('clients/Acme', 'fr', 1, 'D’accord');
  await changeCurrentLanguage('fr');
  store = {};
  await fetchLanguage();
  expect(okay()).toBe('D’accord');

  signInWith({}, { dbPointer: 'Globex' });
  await fetchLanguage();
  expect(okay()).toBe(english);

  signInWith({}, { dbPointer: 'Acme' });
  await changeCurrentLanguage('de');
  expect(okay()).toBe(english);
  await changeCurrentLanguage('fr');
  expect(okay()).toBe('D’accord');
});

test('another organisation’s texts are loaded even if their version is the same', async () => {
  publish('clients/Acme', 'fr', 1, 'D’accord');
  publish('clients/Globex', 'fr', 1, 'Entendu');
  await changeCurrentLanguage('fr');
  signInWith({}, { dbPointer: 'Globex' });
  await fetchLanguage();
  expect(okay()).toBe('Entendu');
});

test('neither the login screen nor the home loads texts again that have not changed since the last start', async () => {
  publish('clients/General', 'en', 1, 'Fine');
  publish('clients/Acme', 'en', 1, 'Right on');
  const start = async () => {
    AppHelper.forgetUserToken();
    await fetchLanguage();
    const before = okay();
    AppHelper.storeUserToken('token');
    await fetchLanguage();
    return [before, okay()];
  };
  expect(await start()).toEqual(['Fine', 'Right on']);
  const { length } = server.sent;
  expect(await start()).toEqual(['Fine', 'Right on']);
  expect(server.sent.slice(length).filter(({ path }) => !path.includes('manifest'))).toEqual([]);
});

test('when a new version cannot be loaded, the stored one stays until it can', async () => {
  publish('common', 'fr', 1, 'Bien');
  await changeCurrentLanguage('fr');
  store['common/manifest.json'] = { fr: { dir: 'fr', version: 2 } };
  await fetchLanguage();
  expect(okay()).toBe('Bien');
  publish('common', 'fr', 2, 'Très bien');
  await fetchLanguage();
  expect(okay()).toBe('Très bien');
});

test('texts of the wrong type are ignored, and the built-in ones stay', async () => {
  publish('common', 'fr', 1, 'Bien');
  store['common/fr/1.json'] = { common: 'broken', module: { infoText: null } };
  await changeCurrentLanguage('fr');
  expect(okay()).toBe(english);
  expect(CurrentLanguage.Language.module.infoText).toBe(CurrentLanguage.localLanguageFile.module.infoText);
});

test('a sentence that a language file has only in parts is put together from them', async () => {
  publish('common', 'fr', 1, 'Bien');
  store['common/fr/1.json'] = {
    common: { enrolledText: 'Inscrits', confirm: 'Confirmer', confirmQuestion: 'C’est bien cela ?' },
    buzz: { viewText: 'Voir' },
    mySkills: { levelText: 'Niveau ' },
    adaptiveJourney: { congratulationsText: 'Bravo' },
  };
  publish('clients/Acme', 'fr', 1, 'Bien');
  store['clients/Acme/fr/1.json'] = { common: { enrolledText: 'Participants' }, module: 'broken' };
  await changeCurrentLanguage('fr');
  const { adaptiveJourney, common, module, mySkills } = CurrentLanguage.Language;
  expect([common.enrolledCount, common.confirmQuestion, module.viewText, mySkills.levelWithNumber]).toEqual([
    '%count% Participants',
    'C’est bien cela ?',
    'Voir',
    'Niveau %level%',
  ]);
  // "journeyDone" needs two texts and the file has only one of them: it stays English.
  expect(adaptiveJourney.journeyDone).toBe(CurrentLanguage.localLanguageFile.adaptiveJourney.journeyDone);
});

test('language files also apply to texts that load later, with the home', async () => {
  const { common, module } = CurrentLanguage.localLanguageFile;
  CurrentLanguage.localLanguageFile = { common } as typeof CurrentLanguage.localLanguageFile;
  publish('common', 'fr', 1, 'Bien');
  store['common/fr/1.json'] = { common: { okayText: 'Bien' }, module: { infoText: 'Infos' } };
  await changeCurrentLanguage('fr');
  await import('./allTexts');
  expect(okay()).toBe('Bien');
  expect(CurrentLanguage.Language.module).toEqual({ ...module, infoText: 'Infos' });
});

test('texts that arrive after another switch are stored under their own language', async () => {
  publish('common', 'fr', 1, 'Bien');
  const first = changeCurrentLanguage('fr');
  await changeCurrentLanguage('de');
  await first;
  expect(okay()).toBe(english);
  await changeCurrentLanguage('klingon');
  expect(CurrentLanguage.languageKey).toBe('de');
});

test('a slow fetch from before the sign-in does not replace the organisation’s texts', async () => {
  publish('clients/Acme', 'en', 1, 'Right on');
  AppHelper.forgetUserToken();
  const answer = server.hold('clients/General/manifest.json');
  const slow = fetchLanguage();
  signInWith({}, { dbPointer: 'Acme' });
  AppHelper.storeUserToken('token');
  await fetchLanguage();
  await answer({});
  await slow;
  expect(okay()).toBe('Right on');
  store = {};
  await fetchLanguage();
  expect(okay()).toBe('Right on');
});

test('callers get the failures', async () => {
  await expect(updateLanguage('fr')).rejects.toMatchObject({ status: 404 });
  await expect(BlobUtil.getBlobJsonFile('https://assets.example/language/x.json')).rejects.toThrow('404');
});
