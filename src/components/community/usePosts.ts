import { $post } from '@/common/calls/request'
import { usePagedList } from '@/common/page/usePagedList'
import { onPullDown, onShow } from '@/host'
import { storage } from '@/platform/storage'
import type { CommunityPost } from '@/services/community'
import type { Id } from '@/services/envelope'

const PageSize = 8

/** The posts of one member, or of all; read again on each show, and from the first page on each pull. */
export function usePosts(UserId: () => Id | undefined) {
  const posts = usePagedList(
    PageNumber =>
      $post('HotelCommunityTheme/GetHotelCommunityThemesAsync', {
        PageNumber,
        PageSize,
        loginUserId: storage.get<Id>('UserId') || 0,
        UserId: UserId(),
      }),
    { lazy: true, id: (post: CommunityPost) => post.Id, isLast: ({ rows }) => rows.length < PageSize },
  )
  onShow(posts.refresh)
  onPullDown(posts.replace)
  return posts
}
