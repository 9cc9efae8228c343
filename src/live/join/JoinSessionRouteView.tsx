import type { ScreenProps } from '../../shell/registry';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { JoinSessionView } from './JoinSessionView';
import { useJoining } from './useJoining';

/** Joins a live event by its id. */
export function JoinSessionRouteView({ navigation, route }: ScreenProps<'JOIN_SESSION_ROUTE_VIEW'>) {
  const { providerSessionId, providerId } = route.params ?? {};
  useJoining();
  return (
    <>
      <StatusBarConfiguration isOnLight />
      <JoinSessionView
        liveClassUrl=""
        navigation={navigation}
        route={route}
        moduleCourseType={Number(providerId)}
        providerSessionId={providerSessionId}
        endLiveClass={() => navigation.goBack()}
      />
    </>
  );
}
