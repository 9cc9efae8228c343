import { Module } from '../../models/module/Module';
import type { ModuleRecord } from '../../models/module/ModuleFields';

/** Turns a record into a `Module` that also knows the learner's enrolments. */
export function toModule(entry: Module | ModuleRecord): Module {
  if (entry instanceof Module) return entry;
  const { enrolledAlready, isEnrolledInSkill } = entry;
  return Object.assign(new Module(entry), { enrolledAlready, isEnrolledInSkill });
}
