import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { useLoad } from '../../ui/lists/useLoad';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';

/** An item's link for sharing, "" while there is none. `askAgain` loads it again after a failure. */
export function useSharableLink(
  { moduleId, artifactType, name }: Pick<ArtifactModule, 'moduleId' | 'artifactType' | 'name'>,
  isLoaded: boolean,
) {
  const { data, error, retry } = useLoad({
    key: ['sharableLink', moduleId],
    load: () => ArtifactsAPIHelper.getSharableLinkForArtifact(moduleId, String(artifactType), name),
    isEnabled: isLoaded,
  });
  return {
    sharableLink: data ?? '',
    askAgain: () => {
      if (error) void retry();
    },
  };
}
