import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';

/** Only modules have these fields, so such a search finds no content items. Expects lower case. */
export const canSearchArtifacts = (queryText: string) =>
  !/\b(program|module|type|partner|skill):/.test(queryText);

/** Whether to show a tab for content items beside the one for modules. */
export const hasArtifactResults = (searchText = '') =>
  canSearchArtifacts(searchText.toLowerCase()) &&
  Boolean(ApplicationSettingsHelper.isArtifactModuleConfigEnable);
