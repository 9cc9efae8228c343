import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { LearnerModule } from '../../models/module/LearnerModule';
import { type ModuleDetailsContext, ModuleDetailsViewContext } from './ModuleDetailsViewContext';
import { tabsOfModule } from './moduleTabs';

vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem }: any) =>
    items.map((item: any, index: number) => <div key={item.batchId}>{renderItem({ item, index })}</div>),
}));

const server = fakeServer();

it.each([
  ['moves to another batch without paying again', true],
  ['has to stay where others decide', false],
])('whoever is in a batch %s', async (_, isSelfEnrollmentAllowed) => {
  signInWith({}, { userId: 7 });
  const moduleData = new LearnerModule({
    moduleId: 8,
    moduleType: 4,
    modulePrice: 60,
    audienceMeta: JSON.stringify({ batchId: 1, enrollmentType: 2 }),
    batchInfo: { batchId: 1 },
    discoverabilityData: { isSelfEnrollmentAllowed },
  });
  const batches = [1, 2].map((batchId) => ({ batchId, batchMetaData: '{}' }));
  server.answer('getModuleBatchesAndDetail', { moduleBatch: batches, totalBatchCount: 2 });
  server.answer('selfChangeBatch', { status: true });
  const pay = vi.fn();
  const page = { moduleData, enrolledBatchId: 1, batchToEnroll: 1, enrollStatus: 3, enrollToModule: pay };
  const Batches = tabsOfModule(moduleData).find(({ route }) => route === 'MODULE_DETAILS_BATCHES')!.view;
  render(
    <ModuleDetailsViewContext.Provider value={page as unknown as ModuleDetailsContext}>
      <Batches navigation={{}} route={{ key: '', name: '' }} />
    </ModuleDetailsViewContext.Provider>,
  );
  await screen.findByText('Learn now');
  const move = screen.queryByText('Enroll now');
  expect(move !== null).toBe(isSelfEnrollmentAllowed);
  if (!move) return;
  fireEvent.click(move);
  await waitFor(() =>
    expect(server.bodyOf('selfChangeBatch')).toMatchObject({ batchId: 2, currentBatchId: 1 }),
  );
  expect(pay).not.toHaveBeenCalled();
});
