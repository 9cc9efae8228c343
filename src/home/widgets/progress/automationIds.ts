import { automationProps, ComponentType } from '../../../ui/automation';

const ids = {
  header: '1709868252036-header',
  filterButton: '1748603947994-touchable-2',
  filterGlyph: '1748603610474-app-image-2',
  filterLabel: '1748604017055-app-text-3',
  modal: '1748578639663-app-modal',
  modalTitle: '1748603428560-app-text-1',
  modalClose: '1748603610474-app-image-1',
  applyButton: '1748603876998-touchable-1',
  learningHeading: '1748604036685-app-text-4',
  learningList: '1706015769599-learningstat-flat-list',
  additionalList: '1748579864280-additionalstat-flat-list',
  completionRing: '1709868443489',
  learningPlaceholder: '1710532499393',
  additionalPlaceholder: '1748789262316',
  filterPlaceholder: '1748789305584-learning-stat-filter-loader',
} as const;

export type ProgressElement = keyof typeof ids;

/** The props by which test tools find a part of the learning progress. */
export const progressId = (element: ProgressElement) =>
  automationProps(`${ComponentType.LEARNING_DASHBOARD_WIDGET}-${ids[element]}`);
