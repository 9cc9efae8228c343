import { Module } from '../../../models/module/Module';
import type { TodoReply } from './requests';

const { SELFPACED, LIVE, MOOC, CLASSROOM } = Module.ModuleTypes;

export type TodoCounts = Pick<
  TodoReply,
  'selfPacedModuleCount' | 'liveModuleCount' | 'moocModuleCount' | 'iltModuleCount'
>;

/** The module types in the order of their tabs, each with the name of its count. */
export const todoTypes = [
  { moduleType: SELFPACED, count: 'selfPacedModuleCount' },
  { moduleType: LIVE, count: 'liveModuleCount' },
  { moduleType: MOOC, count: 'moocModuleCount' },
  { moduleType: CLASSROOM, count: 'iltModuleCount' },
] as const satisfies { moduleType: number; count: keyof TodoCounts }[];

export type TodoType = (typeof todoTypes)[number];

/** The first module type with something to do. */
export const findTypeWithModules = (counts: TodoCounts): number | undefined =>
  todoTypes.find(({ count }) => (counts[count] ?? 0) > 0)?.moduleType;
