import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { nullIfGone } from '../../core/requests/nullIfGone';
import { logFailure } from '../../models/logFailure';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { RecommendedModulesHelper } from '../../models/recommendations/RecommendedModulesHelper';
import { replaceCurrentScreenWithHomeView } from '../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../shell/registry';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { useBackPress } from '../../ui/useBackPress';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';
import { OpenArtifact } from './OpenArtifact';

type ViewerProps = ScreenProps<'ARTIFACT_VIEW'>;

/** The calling screen may pass a complete video, which can then start before the item has loaded. */
const asVideo = (given: any): ArtifactModule | undefined =>
  given instanceof ArtifactModule && given.artifactType === ArtifactModule.ArtifactType.VIDEO
    ? given
    : undefined;

/** Logs that the learner has followed a link to a recommended item, for example from an email. */
function logLink({ moduleId, viewSource, categoryId }: Record<string, any>) {
  if (!viewSource || !categoryId) return;
  RecommendedModulesHelper.logEvent({
    action: 'clicked',
    viewSource,
    itemType: 'artifact',
    itemId: moduleId,
    category: RecommendedModulesHelper.getCategoryNameForLogging(Number(categoryId)),
  }).catch((failure) => logFailure('Content item viewer', failure));
}

function Viewer({ navigation, route }: ViewerProps) {
  const { artifact: given = {}, viewSource, clientSkillId, isDeepLinking } = route.params ?? {};
  const { isFromFlip, toSkillInfo, reloadSearch } = route.params ?? {};
  const moduleId = given.moduleId ?? '';

  const load = useLoad({
    key: ['artifact', moduleId, route.key],
    load: async () => {
      const source = viewSource || ArtifactModule.ViewSource.SEARCH;
      const asked = { artifactId: moduleId, viewSource: source };
      const record = await nullIfGone(ArtifactsAPIHelper.getArtifacts(asked, clientSkillId));
      if (!record) return null;
      const artifact = new ArtifactModule(record);
      fireRefreshEvents('openedContentItem');
      return artifact;
    },
  });
  useGone(load);

  const goBack = () => {
    if (isDeepLinking) replaceCurrentScreenWithHomeView(navigation);
    else if (isFromFlip && toSkillInfo) toSkillInfo();
    else navigation.goBack();
    reloadSearch?.();
  };
  useBackPress(() => {
    goBack();
    return true;
  }, useIsFocused());

  const open = useEffectEvent(() => {
    navigation.setParams({ enableRating: true, onBack: goBack });
    if (isDeepLinking) logLink(given);
  });
  useEffect(() => {
    open();
    if (!PlatformHelper.isAndroid()) return;
    return OrientationHelper.holdOrientation(OrientationHelper.OrientationStates.PORTRAIT);
  }, []);

  const video = asVideo(given);
  const isVideoEarly = video && load.loadingState === LoadingState.FETCHING;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      loadingState={isVideoEarly ? LoadingState.FETCHED_AND_AVAILABLE : load.loadingState}
      refresh={undefined}
      showFetchingMessage={() => <LoadingMask text={CurrentLanguage.Language.loadingMask.activities} />}
      showData={() => (
        <OpenArtifact
          artifact={load.data ?? video!}
          isLoaded={load.data !== undefined}
          navigation={navigation}
          onFinish={goBack}
        />
      )}
    />
  );
}

/** The viewer for an article, video or podcast. With the key, another item gets a new viewer. */
export const ArtifactView = (props: ViewerProps) => (
  <Viewer key={String(props.route.params?.artifact?.moduleId)} {...props} />
);
