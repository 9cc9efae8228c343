import { expect, test } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { buildSettings } from '../../platform/buildSettings';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { ApplicationSettingsHelper } from './ApplicationSettingsHelper';
import { ApplicationSettingId as Id } from './ids';

const on = { enabled: true };

interface Organisation {
  dashboardConfig?: unknown;
  hasJourneys?: boolean;
  hasBanners?: boolean;
  hasArtifacts?: boolean;
}

const signIn = ({ dashboardConfig, hasJourneys, hasBanners, hasArtifacts }: Organisation) =>
  signInWith({
    [Id.CLIENT_ENTITLEMENTS]: {
      appEntitlements: { dashboardConfig },
      webEntitlements: { enableJourney: hasJourneys },
    },
    [Id.LANDING_PAGE_WIDGET_CONFIGURATION]: {
      learnerLandingPage: { default: { banners: hasBanners ? [{}] : [] } },
    },
    [Id.MODULES_CONFIGURATION]: { artifactModuleConfig: { enabled: hasArtifacts } },
  });

test.each<[Organisation, string]>([
  [
    { dashboardConfig: { learningProgress: on, todo: on }, hasJourneys: true },
    'learningProgress journey todo lastEmptyWidget',
  ],
  [
    { dashboardConfig: { todo: on }, hasJourneys: true, hasBanners: true },
    'banner journey todo lastEmptyWidget',
  ],
  [
    { dashboardConfig: { todo: on, banner: on, skills: on }, hasBanners: true },
    'banner todo skills lastEmptyWidget',
  ],
  [{ dashboardConfig: { todo: on, banner: on, skills: on } }, 'todo banner skills lastEmptyWidget'],
  [
    { dashboardConfig: { title: 'Learn', lastEmptyWidget: on, todo: on }, hasArtifacts: true },
    'title lastEmptyWidget todo continueLearning',
  ],
])('%o gives this order of widgets, also when it is read again', (organisation, order) => {
  signIn(organisation);
  for (let read = 0; read < 2; read++) {
    expect(Object.keys(ApplicationSettingsHelper.dashboardConfig).join(' ')).toBe(order);
  }
});

test('the organisation’s own widget settings win over the defaults of a feature', () => {
  const journey = { enabled: false };
  const continueLearning = { enabled: false, title: 'Go on' };
  signIn({
    dashboardConfig: { journey, continueLearning, banner: { enabled: true, order: 3 }, note: 'kept' },
    hasJourneys: true,
    hasArtifacts: true,
    hasBanners: true,
  });
  expect(ApplicationSettingsHelper.dashboardConfig).toEqual({
    banner: { enabled: true, title: '', order: 3 },
    journey,
    continueLearning,
    note: 'kept',
    lastEmptyWidget: { enabled: true, title: '' },
  });
});

test('titles of enabled widgets hold the organisation’s own terms', () => {
  // biome-ignore lint/suspicious/noTemplateCurlyInString: organisations write their titles like this
  const title = 'My ${terms.modules}';
  signIn({ dashboardConfig: { todo: { enabled: true, title }, recommended: { enabled: false, title } } });
  const { todo, recommended } = ApplicationSettingsHelper.dashboardConfig;
  const word = CurrentLanguage.stringTemplateParser(CurrentLanguage.Language.terms.modules);
  expect([todo.title, recommended.title]).toEqual([`My ${word}`, title]);
});

test('an organisation without its own dashboard gets the default one', () => {
  signIn({});
  buildSettings.IS_DEV_MODE = 'false';
  const { title, showTitle, ...widgets } = ApplicationSettingsHelper.dashboardConfig;
  buildSettings.IS_DEV_MODE = 'true';
  expect(showTitle).toBe(true);
  expect(Object.keys(widgets).filter((key) => !widgets[key].enabled)).toEqual(['recommended', 'trending']);
  expect(Object.keys(widgets)).toHaveLength(8);
});

test('single entries are null when they are not set', () => {
  signIn({ dashboardConfig: { program: { showProgramScore: true }, recommended: { defaultCategory: 0 } } });
  expect(ApplicationSettingsHelper.getProgramDetail()).toEqual({ showProgramScore: true });
  expect(ApplicationSettingsHelper.getRecommendedDefaultCategory()).toBeNull();
});
