import { ImageAssets } from '../core/theme/ImageAssets';
import { type BackRule, goHome, pop, screenBack, tellThen } from '../shell/navigation/headers/backRules';
import { ShareIcon } from '../shell/navigation/headers/ShareIcon';
import { stackHeader } from '../shell/navigation/headers/stackHeader';

/** The skills' flip cards go back two screens at once. */
export const leaveModule: BackRule = tellThen('onModuleItemClose', (props) => {
  const { isDeepLinking, isFromFlip } = props.route.params ?? {};
  if (isDeepLinking) goHome(props);
  else if (isFromFlip) screenBack('toSkillInfo')(props);
  else pop(props);
});

export const moduleDetailsHeader = stackHeader({
  text: ({ terms }) => terms.module,
  back: leaveModule,
  right: (props) => <ShareIcon {...props} icon={ImageAssets.share} isDirected />,
});
