import type { ComponentType } from 'react';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { buildSettings } from '../../platform/buildSettings';
import { loadable } from '../loadable';
import { allFeatures } from '../registry';
import { takeUpLastSignIn } from './takeUpLastSignIn';

const pages: Record<string, () => Promise<ComponentType>> = {
  gallery: async () => {
    await Promise.all([allFeatures(), takeUpLastSignIn()]);
    TerminologyHelper.init(null);
    return (await import('./GalleryPage')).GalleryPage;
  },
  'list-50': async () => (await import('./LongListPages')).ShortListPage,
  'list-5000': async () => (await import('./LongListPages')).LongListPage,
};

/** In development builds, links such as "korval://gallery" open a development page instead of the app. */
export function findDevelopmentPage(url: string | null): ComponentType | null {
  const scheme = `${buildSettings.URL_SCHEME}://`;
  if (buildSettings.IS_DEV_MODE !== 'true' || !url?.startsWith(scheme)) return null;
  const load = pages[url.slice(scheme.length)];
  return load ? loadable(load) : null;
}
