import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { OutOfSightContext } from '@/core/navigation/hooks';
import { useAppSelector } from '@/core/store/AppState';
import { SignInFirst } from '@/features/sign-in/lazyScreens';

const styles = StyleSheet.create({ page: { flex: 1 }, unseen: { display: 'none' } });

/**
 * Keeps a page to its user. When the sign-in ends while it is open, it waits unseen, with whatever was typed, until the
 * same user is back. For somebody else it begins anew.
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

/** The same for a page that anybody may open: only what a user has opened is kept to them. */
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
