import { useRef, useState } from 'react';
import { parseJson } from '../../../core/lib/parseJson';
import type { BuzzPostRecord } from '../../../models/buzz/BuzzPostItem';
import type { ScreenProps } from '../../../shell/registry';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { useDraft } from '../../useDraft';
import { generateBuzzPostEntry, loadEditor, type PostEntry } from './loadEditor';
import { PostEditor } from './PostEditor';
import { placeOfPost } from './placeOfPost';
import { useClose } from './useClose';

/** Writes a new post or goes on with a draft. */
export function CreateBuzzView({ navigation, route }: ScreenProps<'CREATE_BUZZ_VIEW'>) {
  const params = route.params ?? {};
  // Its author may have saved another text since, on another device.
  const begunWith = params.editBuzzPreReq?.buzzPost?.buzzPostContent ?? '';
  const { text, write } = useDraft(`${placeOfPost(params)} ${begunWith}`);
  const [kept] = useState(() => parseJson<BuzzPostRecord>(text) ?? undefined);
  const reserved = useRef<Promise<PostEntry> | null>(null);
  /** Once for each editor, also when something else has to be asked for again. */
  const reserve = () => {
    reserved.current ??= generateBuzzPostEntry(params).catch((failure) => {
      reserved.current = null;
      throw failure;
    });
    return reserved.current;
  };
  const load = useLoad({ key: ['postEditor', route.key], load: () => loadEditor(params, reserve, kept) });

  const leaveEarly = () => {
    reserved.current?.then(
      ({ post }) => BuzzDataHelper.deleteDraftBuzz(post.buzzPostId, true),
      () => undefined,
    );
    navigation.goBack();
  };
  useClose(navigation, leaveEarly, !load.data);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showData={() => (
        <PostEditor
          start={load.data!}
          params={params}
          navigation={navigation}
          isKept={kept !== undefined}
          keep={(post) => write(post ? JSON.stringify(post) : '')}
        />
      )}
    />
  );
}
