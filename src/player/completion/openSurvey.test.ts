import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { LearnerModule } from '../../models/module/LearnerModule';
import { appState } from '../../platform/appState';
import { openInTab } from '../../ui/openInTab';
import { openSurvey } from './openSurvey';

vi.mock('../../ui/openInTab', () => ({ openInTab: vi.fn(async () => undefined) }));

it('loads the module again when the learner comes back from a survey outside the app', async () => {
  signInWith({
    [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { openSurveyInCustomTab: true } },
  });
  let change = (_: string) => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    change = listener;
    return () => undefined;
  });
  const reload = vi.fn();
  const module = new LearnerModule({ moduleId: 9, metaInformation: '{"previewUrl":"https://survey.test/"}' });
  await openSurvey({ navigation: {} as any, module, hasCertificate: false, onCompleted: vi.fn(), reload });
  expect(openInTab).toHaveBeenCalledWith('https://survey.test/');
  change('background');
  expect(reload).not.toHaveBeenCalled();
  change('active');
  expect(reload).toHaveBeenCalledTimes(1);
});
