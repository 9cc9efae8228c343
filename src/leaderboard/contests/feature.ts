import type { Feature } from '../../shell/registry';
import { contestHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

export const contests: Feature = {
  screens: { CONTEST_VIEW: { header: contestHeader, getId: ({ params }) => params?.url } },
  notificationHandlers,
};
