import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { LearnerModule } from '../../models/module/LearnerModule';
import { useModulePage } from './useModulePage';

const MODULE = 'getSharedModuleForExploration/5';
const { ENROLLING_ON_SERVER, COMPLETED } = LearnerModule.EnrollmentStatus;

const server = fakeServer();
const Stack = createStackNavigator();
let page: ReturnType<typeof useModulePage>;
function Page(props: any) {
  page = useModulePage(props);
  return null;
}

const inBatches = (batchId: number, ...others: number[]) => ({
  isEnrolledAlready: true,
  moduleData: {
    moduleId: 5,
    moduleType: 4,
    isEnrolledInSkill: true,
    audienceMeta: JSON.stringify({
      batchId,
      additionalBatches: others.map((other) => ({ batchId: other })),
    }),
  },
});

/** Opens the module's page for a learner who is in its batch 51 and may join further ones. */
async function open() {
  const classroomModuleConfig = { multiBatchSupportForLearners: true };
  signInWith({ [Id.MODULES_CONFIGURATION]: { classroomModuleConfig } }, { userId: 7 });
  server.answer(MODULE, inBatches(51));
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Details" component={Page} initialParams={{ moduleData: { moduleId: 5 } }} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await waitFor(() => expect(page.context).toBeTruthy());
  return {
    join: (batchId: number) => act(async () => page.context!.enrollToModule({ batchId })),
    status: () => page.context!.enrollStatus,
  };
}

it('says so when the server refuses a further batch', async () => {
  const { join, status } = await open();
  server.answer('enrolltoClassroomModule/5/52', { status: false });
  await join(52);
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(status()).toBe(COMPLETED);
});

it('keeps waiting for a further batch while the page reloads after the one before', async () => {
  const { join, status } = await open();
  server.answer('enrolltoClassroomModule/5/52', { status: true });
  const reload = server.hold(MODULE);
  await join(52);
  await waitFor(() => expect(status()).toBe(COMPLETED));
  server.hold('enrolltoClassroomModule/5/53');
  await join(53);
  expect(status()).toBe(ENROLLING_ON_SERVER);
  await act(() => reload(inBatches(51, 52)));
  await act(() => new Promise((done) => setTimeout(done, 20)));
  expect(status()).toBe(ENROLLING_ON_SERVER);
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('enrols in a class without the organisation’s own check, which is for other modules', async () => {
  const { join, status } = await open();
  const appEntitlements = { moduleBeforeEnrolEvent: 'https://check.test/enrolments' };
  signInWith({ [Id.CLIENT_ENTITLEMENTS]: { appEntitlements } }, { userId: 7 });
  server.answer('enrolltoClassroomModule/5/52', { status: true });
  await join(52);
  await waitFor(() => expect(server.lines().join()).toContain('enrolltoClassroomModule/5/52'));
  expect(status()).toBe(COMPLETED);
  expect(server.lines().join()).not.toContain('enrolments');
});
