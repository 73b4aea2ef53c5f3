import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { OutOfSightContext } from '@/core/navigation/hooks';
import { useAppSelector } from '@/core/store/AppState';
import { SignInFirst } from '@/features/sign-in/lazyScreens';

const styles = StyleSheet.create({ page: { flex: 1 }, unseen: { display: 'none' } });

/**
 * Keeps a page to its user. When the sign-in ends, an open page waits unseen, with everything that was typed, until the
 * same user is back. For another user the page begins anew.
 */
export function behindSignIn<P extends object>(Page: ComponentType<P>): ComponentType<P> {
  return (props) => {
    const isKnown = useAppSelector((state) => state.accountInfo.isInitialized);
    const userId = useAppSelector((state) => state.accountInfo.userId);
    const [owner, setOwner] = useState(userId);
    if (userId && userId !== owner) setOwner(userId);
    return (
      <>
        <View style={userId ? styles.page : styles.unseen}>
          <OutOfSightContext value={!userId}>
            {owner !== undefined && <Page key={owner} {...props} />}
          </OutOfSightContext>
        </View>
        {isKnown && !userId && <SignInFirst />}
      </>
    );
  };
}

/**
 * Keeps a page that needs no sign-in to the user who opened it. A page that a signed-out visitor opened stays open for
 * everybody.
 */
export function behindItsOpener<P extends object>(Page: ComponentType<P>): ComponentType<P> {
  const OwnPage = behindSignIn(Page);
  return (props) => {
    const isKnown = useAppSelector((state) => state.accountInfo.isInitialized);
    const isSignedIn = useAppSelector((state) => Boolean(state.accountInfo.userId));
    const [isOwn, setOwn] = useState<boolean>();
    if (isKnown && isOwn === undefined) setOwn(isSignedIn);
    return isOwn ? <OwnPage {...props} /> : <Page {...props} />;
  };
}
