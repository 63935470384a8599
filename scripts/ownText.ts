import type { CompilerOptions } from 'vue/compiler-sfc'

/** What this reads of the compiler's records, whose types are not Vue's own to give. */
interface Node {
  type: number
  tagType?: number
  ns?: number
  content?: string
  children?: Node[]
}

const [ELEMENT, TEXT, EXPRESSION, IF_BRANCH] = [1, 2, 5, 10]
const isText = ({ type }: Node) => type === TEXT || type === EXPRESSION

/**
 * A browser's translation puts elements of its own in the place of texts, and Vue would go on writing to the texts that
 * are gone: sums would stay as they first stood. Only what is an element's whole content still changes. So a text that
 * may change beside another element, in a slot or with a `v-if` gets a `<span>` of its own.
 */
function giveOwnElement(node: Node) {
  const { children, type, tagType, ns } = node
  // An element with nothing but its text, or a drawing.
  if (!children || ns || (type === ELEMENT && !tagType && children.every(isText))) return

  const runs: Node[][] = []
  for (const [at, child] of children.entries())
    if (at && isText(child) && isText(children[at - 1]!)) runs.at(-1)!.push(child)
    else runs.push([child])

  const mayChange = (part: Node) =>
    part.type === EXPRESSION || (type === IF_BRANCH && part.type === TEXT && part.content!.trim())
  const owned = runs.flatMap(run =>
    run.some(mayChange)
      ? { ...run[0]!, type: ELEMENT, tag: 'span', tagType: 0, ns: 0, props: [], children: run, codegenNode: undefined }
      : run,
  )
  // In place: a `<template>` shares the list with the loop that it stands for.
  children.splice(0, Infinity, ...owned)
}

export const ownText = giveOwnElement as NonNullable<CompilerOptions['nodeTransforms']>[number]
