import { beforeAll, expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { Activity } from './activity/Activity';
import { BuzzPostItem } from './buzz/BuzzPostItem';
import { BuzzPostItemAttachment } from './buzz/BuzzPostItemAttachment';
import { ClassRoomParticipant } from './classroom/ClassRoomParticipant';
import { ClassRoomSession } from './classroom/ClassRoomSession';
import { ModuleBatch } from './classroom/ModuleBatch';
import { ArtifactModule } from './module/ArtifactModule';
import { LearnerModule } from './module/LearnerModule';
import { Module } from './module/Module';
import { NotificationEntity } from './NotificationEntity';
import { QuizQuestion } from './quiz/QuizQuestion';
import { QuizSettings } from './quiz/QuizSettings';
import { Skill } from './Skill';

const models: (new (record?: any) => object)[] = [
  Activity,
  ArtifactModule,
  BuzzPostItem,
  BuzzPostItemAttachment,
  ClassRoomParticipant,
  ClassRoomSession,
  LearnerModule,
  Module,
  ModuleBatch,
  NotificationEntity,
  QuizQuestion,
  QuizSettings,
  Skill,
];

/** Calls every getter of a model, and every reading method that needs no argument. */
function askEverything(model: object) {
  for (
    let type = Object.getPrototypeOf(model);
    type !== Object.prototype;
    type = Object.getPrototypeOf(type)
  ) {
    for (const [name, { get, value }] of Object.entries(Object.getOwnPropertyDescriptors(type))) {
      if (get) get.call(model);
      else if (/^(get|is|are|has|can(?!Begin))/.test(name) && value.length === 0) value.call(model);
    }
  }
}

beforeAll(() => signInWith({}));

it.each(models.map((model) => [model.name, model] as const))('%s takes any record', (_, Model) => {
  askEverything(new Model());
  askEverything(new Model(null));
  for (const content of [null, '', 0, 'not JSON', [null]]) {
    // Addresses are never given as a list: no server sends that.
    const isAddress = (name: string) => Array.isArray(content) && /Url|Image|Extension/.test(name);
    const get = (_: object, name: string | symbol) => (isAddress(String(name)) ? '' : content);
    const build = () => askEverything(new Model(new Proxy({}, { get })));
    expect(build, `every field is ${JSON.stringify(content)}`).not.toThrow();
  }
});

it('reads figures that come as texts', () => {
  const figures = {
    moduleType: 1,
    completionPercentage: 100,
    estimatedTime: 40,
    moduleState: 2,
    currentSkillScore: 61,
  };
  const texts = Object.fromEntries(Object.entries(figures).map(([name, value]) => [name, String(value)]));
  for (const Model of [LearnerModule, Skill]) {
    expect({ ...new Model(texts as object), moduleData: null }).toEqual({
      ...new Model(figures),
      moduleData: null,
    });
  }
});

it('finds level names and batch states by numbers that come as texts', () => {
  const competencyLevels = [{ level: '2', levelName: 'Advanced' }];
  const skill = new Skill({ competencyLevel: '2', competencyLevels } as object);
  expect(skill.competencyLevelName).toBe('Advanced');
  const module = new LearnerModule({ batchInfo: { batchId: 5, batchStatus: '3' } } as object);
  expect(module.isClassRoomModuleCompleted()).toBe(true);
});
