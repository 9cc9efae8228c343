import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';

/** Only modules have these fields; the text comes in small letters. */
export const canSearchArtifacts = (queryText: string) =>
  !/\b(program|module|type|partner|skill):/.test(queryText);

/** Whether a search also has a tab for content items. */
export const hasArtifactResults = (searchText = '') =>
  canSearchArtifacts(searchText.toLowerCase()) &&
  Boolean(ApplicationSettingsHelper.isArtifactModuleConfigEnable);
