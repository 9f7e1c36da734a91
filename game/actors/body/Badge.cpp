/*
 * Merges several models and their badges into one mesh, and shares the result among all who ask
 * for the same combination. The component uses this for a single model and swaps its renderer
 * between the plain mesh and the joined one.
 */
#include "game/actors/body/Badge.h"
#include "engine/object/Reader.h"
#include "engine/picture/MeshRenderer.h"

namespace actors {

COMPONENT(Badge, _rarity)

static const char* const badges[] = {"", "badge-rare", "badge-epic", "badge-legendary"};

void ReadContent(Reader& reader, Piece& piece)
{
    if (reader.IsText())
        ReadValue(reader, piece.mesh);
    else
        ReadRecord(reader, piece);
}

static void AddBadges(Mesh& whole, const Piece& piece)
{
    if (piece.rarity == player::ItemRarity::Regular)
        return;
    std::shared_ptr<Mesh> badge = FindMesh(badges[size_t(piece.rarity)]);
    for (const Bone& seat : piece.mesh->skeleton)
        if (badge && seat.name == "badge")
        {
            // Moves the badge from its own origin to where the seat is in the model.
            whole.Append(*badge, Inverse(seat.bind));
            // Append put the badge's vertices last, so for 40 of them the last 40 entries change.
            // They then follow the seat's parent bone.
            if (!whole.bones.empty())
                std::fill(whole.bones.end() - long(badge->vertices.size()), whole.bones.end(), uint8_t(seat.parent));
        }
}

std::shared_ptr<Mesh> Joined(const std::vector<Piece>& pieces)
{
    // The key of the cache: a rare "coat" with regular "boots" gives "coatbadge-rare boots".
    // Different meshes therefore need different names.
    std::string name;
    for (const Piece& piece : pieces)
        if (piece.mesh)
            name += (name.empty() ? "" : " ") + piece.mesh->name + badges[size_t(piece.rarity)];

    // Weak, so a mesh goes when its last user does, and is built anew on the next request.
    static std::map<std::string, std::weak_ptr<Mesh>> known;
    std::shared_ptr<Mesh> whole = known[name].lock();
    if (whole)
        return whole;
    for (const Piece& piece : pieces)
    {
        if (!piece.mesh)
            continue;
        // The first piece is copied, since appending to it would change the model for everybody.
        if (whole)
            whole->Append(*piece.mesh, {});
        else
            whole = std::make_shared<Mesh>(*piece.mesh);
        AddBadges(*whole, piece);
    }
    if (!whole)
        return nullptr;
    whole->name = name;
    whole->shadow.clear();                               // all of it throws one
    known[name] = whole;
    return whole;
}

void Badge::SetRarity(player::ItemRarity value)
{
    _rarity = value;
    Ref<MeshRenderer> renderer = Object().Get<MeshRenderer>();
    if (!renderer)
        return;
    // Taken just once: later the renderer may show a joined mesh, and badges would pile up.
    if (!plain)
        plain = renderer->GetMesh();
    renderer->SetMesh(value == player::ItemRarity::Regular ? plain : Joined({{plain, value}}));
}

}
