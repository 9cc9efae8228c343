import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ArtifactModule } from './ArtifactModule';
import { LearnerModule } from './LearnerModule';
import { provideModuleScreens } from './moduleScreens';

const { SELFPACED, LIVE } = LearnerModule.ModuleTypes;
const done = { moduleType: SELFPACED, completionPercentage: 100, isComplete: true };

it('reads missing flags the way the server means them', () => {
  expect(new LearnerModule()).toMatchObject({ enrolledAlready: true, canViewReplay: false });
  expect(new LearnerModule({ enrolledAlready: false }).enrolledAlready).toBe(false);
  expect(new LearnerModule({ completedOn: 5 } as object).completedOn).toBeNull();
});

it.each([
  [done, true],
  [{ ...done, isComplete: false }, false],
  [{ moduleType: LIVE, moduleState: 2 }, true],
  [{ moduleType: LIVE, moduleState: 1 }, false],
])('%j is completed: %s', (record, isCompleted) => {
  const module = new LearnerModule(record);
  expect(module.isModuleCompleted()).toBe(isCompleted);
  module.setLiveNow(true);
  expect(module.isModuleCompleted()).toBe(isCompleted && !module.isLiveModule());
});

const siblings = (...rows: [id: number, needs: number[], more?: object][]) => {
  const modules = rows.map(
    ([moduleId, needs, more]) =>
      new LearnerModule({ moduleId, preRequisiteModules: needs.map((id) => ({ moduleId: id })), ...more }),
  );
  for (const module of modules) module.setAllLearnerModules(modules);
  return modules;
};
const order = (modules: LearnerModule[]) =>
  LearnerModule.reorderModules(modules).map(({ moduleId }) => moduleId);

it('puts each module after its prerequisites', () => {
  expect(order(siblings([3, [2]], [2, [1]], [1, []]))).toEqual([1, 2, 3]);
  expect(order(siblings([3, []], [1, []]))).toEqual([3, 1]);
  expect(order(siblings([1, [2]], [2, [1]]))).toEqual([2, 1]);
  const [last] = siblings([3, [2]], [2, [1]], [1, []]);
  expect(last.hasAsPreRequisite({ moduleId: 1 })).toBe(true);
});

it('can begin a module once its prerequisites are completed', () => {
  expect(siblings([1, [2]], [2, []])[0].canBegin()).toBe(false);
  expect(siblings([1, [2]], [2, [], done])[0].canBegin()).toBe(true);
  expect(siblings([1, [9]], [2, []])[0].canBegin()).toBe(true);
  expect(() => new LearnerModule().canBegin()).toThrow('allLearnerModules');
});

const server = fakeServer();
const steps = vi.fn();
const navigation = fakeNavigation({ goBack: () => steps('back') });
beforeEach(() => {
  vi.clearAllMocks();
  provideModuleScreens({
    navigateToModuleDetailsView: ({ moduleData, key }) => steps('details', moduleData.name, key),
    routeNames: {} as any,
  });
});

it('says why a module does not open, or opens its details', () => {
  const handle = (data: any) =>
    LearnerModule.handleErrorCode({
      data,
      navigation,
      onPreRequisitePositive: (...first) => steps(...first),
    });
  const press = (index: number) => server.showAlert.mock.lastCall?.[0].buttons[index].onPress();

  handle({ errorCode: 1, moduleData: { moduleId: 7, name: 'Yaw' } });
  expect(steps.mock.calls).toEqual([['back'], ['details', 'Yaw', '7']]);
  handle({ errorCode: 4 });
  handle({ errorCode: 99 });
  expect([steps.mock.calls.length, server.showAlert.mock.calls.length]).toEqual([2, 0]);

  handle({
    errorCode: 3,
    prerequisiteModules: [{ moduleId: 5, moduleType: 1, name: 'Knots' }, { moduleId: 6 }],
  });
  expect(server.showAlert.mock.lastCall?.[0].message).toContain('Knots');
  press(0);
  expect(steps).toHaveBeenLastCalledWith(5, 1, true);
  press(1);
  expect(steps).toHaveBeenLastCalledWith('back');
  handle({ errorCode: 5, dueDate: '2024-03-05T15:07' });
  expect(server.showAlert.mock.lastCall?.[0].message).toContain('5th March, 24');
});

it.each([
  [{ type: 'video', video_id: 'v1', url: 'u', duration: 61 }, 'v1', 2, 'video'],
  [{ type: 'article', video_id: 'v1', url: 'u', estimatedDurationInSecs: 250 }, 'u', 5, 'article'],
  [{ type: 'podcast', url: 'u' }, 'u', 0, 'video'],
  [{}, undefined, 0, 'video'],
])('reads the content item %j', (record, url, minutes, shared) => {
  const item = new ArtifactModule({ id: 'a1', title: 'Wind', skills: ['One', 'Two', 'Three'], ...record });
  expect(item).toMatchObject({ moduleId: 'a1', name: 'Wind', moduleType: 5, rating: -1, totalRating: 5 });
  expect([item.getArtifactUrl(), item.getArtifactDurationInMinutes()]).toEqual([url, minutes]);
  expect(item.shareArtifactData.postContent).toContain(shared);
  expect(item.getAssociatedSkills()).toEqual({ skillName: 'One', skillsCount: 2 });
  expect(new ArtifactModule(record).getAssociatedSkills()).toEqual({ skillName: null, skillsCount: 0 });
});
