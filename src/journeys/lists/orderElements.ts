import { readNumeric, readRecords } from '../../core/lib/readValues';
import { Module } from '../../models/module/Module';

export interface JourneyElement {
  /** Position in the journey, counted from 1. */
  orderNo: number;
  element: Record<string, any>;
}

/** The elements in order. Under a shared id, trainings win over modules, and modules over content items. */
export function getSortedElements(reply: Record<string, any>): JourneyElement[] {
  const elements = [
    ...readRecords(reply.artifacts).map((item) => ({ ...item, moduleType: Module.ModuleTypes.ARTIFACT })),
    ...readRecords(reply.modules),
    ...readRecords(reply.ojts).map((training) => ({
      ...training,
      moduleType: Module.ModuleTypes.OJT,
      id: training.ojtId,
      name: training.ojtName,
    })),
  ] as Record<string, any>[];
  const placed = new Map<number, JourneyElement>();
  for (const { learningItemId, orderNo: place } of readRecords(reply.learningItems)) {
    const orderNo = readNumeric(place);
    const element = elements.findLast(({ id }) => String(id) === String(learningItemId));
    if (element && Number.isInteger(orderNo) && orderNo > 0) placed.set(orderNo, { orderNo, element });
  }
  return [...placed.values()].sort((first, second) => first.orderNo - second.orderNo);
}
